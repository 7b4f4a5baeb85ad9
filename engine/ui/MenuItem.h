#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace engine {

// A child of a `Menu` that can be pressed. It has no picture: with a content size it is an invisible tap area.
class MenuItem : public Node {
public:
    using Callback = std::function<void(Ref* sender)>;  // `sender` is the item

    static MenuItem* create(const Callback& callback);
    bool init() override;
    void setCallback(const Callback& newCallback) { callback = newCallback; }

    virtual void onPress();                         // a finger touches the item or moves onto it
    virtual void onRelease();                       // the finger leaves the item or is lifted
    virtual void onActivate();                      // the finger was lifted on the item: calls back if enabled

    virtual void setEnabled(bool on);
    bool isEnabled() const { return enabled; }
    bool isPressed() const { return pressed; }

private:
    Callback callback;
    bool enabled = true, pressed = false;
};

}  // namespace engine
