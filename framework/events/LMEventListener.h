#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

class LMEvent;

// One registration with the event center. Its target is not kept alive.
class LMEventListener : public engine::Ref {
public:
    using Callback = std::function<void(LMEvent*)>;

    static LMEventListener* create(const std::string& name, engine::Ref* target, Callback callback);

    LMEventListener(const std::string& name, engine::Ref* target, Callback callback);

    void callback(LMEvent* event);                          // does nothing without a function
    engine::Ref* getTarget() const { return target; }
    const std::string& getEventName() const { return name; }

private:
    std::string name;
    engine::Ref* target;
    Callback function;
};

}  // namespace lumaro2d
