#include "framework/events/LMEventListenerHandler.h"

#include <utility>

using namespace engine;

namespace lumaro2d {

LMEventListenerHandler::LMEventListenerHandler(HandleAction action, const std::string& name, Ref* target,
                                               LMEventListener::Callback callback)
    : action(action) {
    if (target || !name.empty()) {
        listener = RefPtr<LMEventListener>::adopt(new LMEventListener(name, target, std::move(callback)));
    }
}

}  // namespace lumaro2d
