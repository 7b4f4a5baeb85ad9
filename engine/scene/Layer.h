#pragma once

#include <string>

#include "engine/platform/KeyCode.h"
#include "engine/scene/Node.h"

namespace engine {

class Event;
class Touch;

// A node as large as the window that can listen to touches and keys. An event goes to the listening layers of the
// running scene, those drawn in front first. Invisible layers get it, too. While a transition runs, no layer gets any.
class Layer : public Node {
public:
    static Layer* create();
    bool init() override;

    // A layer whose `onTouchBegan` gives true holds the touch: it gets all later events of it. If it also swallows
    // touches, the layers behind it aren't told of the touch.
    void setTouchEnabled(bool on);                  // off by default
    bool isTouchEnabled() const { return touchEnabled; }
    void setSwallowsTouches(bool on) { swallowsTouches = on; }     // on by default
    void setKeyboardEnabled(bool on) { keyboardEnabled = on; }
    bool isKeyboardEnabled() const { return keyboardEnabled; }

    virtual bool onTouchBegan(Touch* touch, Event* event);
    virtual void onTouchMoved(Touch* touch, Event* event);
    virtual void onTouchEnded(Touch* touch, Event* event);
    virtual void onTouchCancelled(Touch* touch, Event* event);     // the game went to the background meanwhile
    virtual void onKeyPressed(KeyCode key, Event* event);
    virtual void onKeyReleased(KeyCode key, Event* event);

    void onExit() override;

    // From here on mostly for the engine's own use.
    bool swallows() const { return swallowsTouches; }

    // Called when the layer gets no more events of the touches that it holds: a transition began, or the layer left the
    // scene or was switched off.
    virtual void onTouchesForgotten();

    // Called only while the keyboard is enabled: the first for typed text, the second for every new touch, before the
    // `onTouchBegan` of any layer.
    virtual void onTextTyped(const std::string& text, Event* event);
    virtual void beforeTouch(Touch* touch);

protected:
    void forgetTouches();

private:
    bool touchEnabled = false, swallowsTouches = true, keyboardEnabled = false;
};

}  // namespace engine
