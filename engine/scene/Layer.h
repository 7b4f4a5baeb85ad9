#pragma once

#include <string>

#include "engine/platform/KeyCode.h"
#include "engine/scene/Node.h"

namespace engine {

class Event;
class Touch;

// A node as large as the window that can listen to touches and keys. The listening layers of the running scene are
// asked in the tree's present order, those drawn in front first. Visibility doesn't matter, and nothing arrives while a
// transition runs.
class Layer : public Node {
public:
    static Layer* create();
    bool init() override;

    // A touch belongs to every layer whose `onTouchBegan` gave true; only those get the rest of it. When one of them
    // swallows, the layers behind it see nothing of the touch.
    void setTouchEnabled(bool on);                  // off at first
    bool isTouchEnabled() const { return touchEnabled; }
    void setSwallowsTouches(bool on) { swallowsTouches = on; }     // on at first
    void setKeyboardEnabled(bool on) { keyboardEnabled = on; }
    bool isKeyboardEnabled() const { return keyboardEnabled; }

    virtual bool onTouchBegan(Touch* touch, Event* event);
    virtual void onTouchMoved(Touch* touch, Event* event);
    virtual void onTouchEnded(Touch* touch, Event* event);
    virtual void onTouchCancelled(Touch* touch, Event* event);     // the platform took the touch away
    virtual void onKeyPressed(KeyCode key, Event* event);
    virtual void onKeyReleased(KeyCode key, Event* event);

    void onExit() override;

    // From here on mostly for the engine's own use.
    bool swallows() const { return swallowsTouches; }

    // Called when the layer gets no more events of the touches that it holds: a transition began, or the layer left or
    // was switched off.
    virtual void onTouchesForgotten();

    // Called with the keyboard enabled: for typed text, and for every new touch before any layer is asked about it.
    virtual void onTextTyped(const std::string& text, Event* event);
    virtual void beforeTouch(Touch* touch);

protected:
    void forgetTouches();

private:
    bool touchEnabled = false, swallowsTouches = true, keyboardEnabled = false;
};

}  // namespace engine
