#include "framework/events/LMEventListener.h"

#include <utility>

using namespace engine;

namespace lumaro2d {

LMEventListener* LMEventListener::create(const std::string& name, Ref* target, Callback callback) {
    return finishCreate(new LMEventListener(name, target, std::move(callback)), true);
}

LMEventListener::LMEventListener(const std::string& name, Ref* target, Callback callback)
    : name(name), target(target), function(std::move(callback)) {}

void LMEventListener::callback(LMEvent* event) { if (function) function(event); }

}  // namespace lumaro2d
