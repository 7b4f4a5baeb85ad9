#pragma once

#include <functional>

#include "engine/scene/Layer.h"

namespace lumaro2d {

// A layer that can listen to the back key: Android's, or Escape. The frontmost visible layer whose `onKeyBackAction`
// returns true keeps the key from the layers behind it.
class LMLayerBase : public engine::Layer {
public:
    void onKeyPressed(engine::KeyCode key, engine::Event* event) override;
    void onKeyReleased(engine::KeyCode key, engine::Event* event) override;

    // By default the layer doesn't listen to keys.
    virtual void enableKeyboard();
    virtual void disableKeyboard();

    // True when the layer has dealt with the key.
    virtual bool onKeyBackAction();

protected:
    // Runs as an action of the layer, so never after the layer has gone. With 0 seconds it runs in the next frame.
    void callAfter(float seconds, std::function<void()> function);
};

}  // namespace lumaro2d
