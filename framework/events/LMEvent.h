#pragma once

#include <string>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

// What the listeners of a posted event receive, one after another.
class LMEvent : public engine::Ref {
public:
    static LMEvent* create(const std::string& name, engine::Ref* userData) {
        return engine::finishCreate(new LMEvent(name, userData), true);
    }

    LMEvent(const std::string& name, engine::Ref* userData) : name(name), userData(userData) {}

    const std::string& getName() const { return name; }
    engine::Ref* getUserData() const { return userData; }   // may be null

    // A flag that a listener can set for those called after it. It doesn't keep them from being called.
    bool isHandled() const { return handled; }
    void setIsHandled(bool value) { handled = value; }

private:
    std::string name;
    engine::RefPtr<engine::Ref> userData;
    bool handled = false;
};

}  // namespace lumaro2d
