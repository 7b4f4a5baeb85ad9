#pragma once

#include <string>

#include "framework/events/LMEventListener.h"

namespace lumaro2d {

// A queued change of the event center: a listener to be added or removed.
class LMEventListenerHandler : public engine::Ref {
public:
    enum class HandleAction { Add, Remove };

    // A removal without target and name removes every listener.
    LMEventListenerHandler(HandleAction action, const std::string& name, engine::Ref* target,
                           LMEventListener::Callback callback);

    LMEventListener* getListener() const { return listener; }
    HandleAction getAction() const { return action; }

private:
    HandleAction action;
    engine::RefPtr<LMEventListener> listener;
};

}  // namespace lumaro2d
