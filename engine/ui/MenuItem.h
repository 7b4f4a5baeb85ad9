#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace engine {

// Something in a `Menu` that can be pressed. With a size but no picture it is a plain tap area.
class MenuItem : public Node {
public:
    using Callback = std::function<void(Ref* sender)>;

    static MenuItem* create(const Callback& callback);
    bool init() override;
    void setCallback(const Callback& newCallback) { callback = newCallback; }

    // Called when a finger comes onto the item, when it leaves or lifts, and after it was lifted on the item.
    virtual void onPress();
    virtual void onRelease();
    virtual void onActivate();                      // calls back when enabled, with the item as sender

    virtual void setEnabled(bool on);
    bool isEnabled() const { return enabled; }
    bool isPressed() const { return pressed; }

private:
    Callback callback;
    bool enabled = true, pressed = false;
};

}  // namespace engine
