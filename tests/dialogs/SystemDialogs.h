#pragma once

#include "engine/render/Texture.h"
#include "tests/ui/PlayerStage.h"

// A fixture with a new player that shows dialogs and taps their buttons.
class SystemDialogs : public PlayerStage {
protected:
    SystemDialogs() { engine::Texture::setContentScale(2.25f); }
    ~SystemDialogs() override { engine::Texture::setContentScale(1); }

    template <class Alert>
    Alert* show(Alert* alert) {
        alert->showInNode(scene);
        play(1.4f);
        return alert;
    }

    // Taps a point. It is given from the middle of the window, in pixels of the layouts, which are 1620 high.
    void tapAt(float x, float y) {
        const engine::Size window = engine::Director::getWindowSize();
        tap(engine::Vec2(window.width, window.height) / 2.0f + engine::Vec2(x, y) / 3.375f);
        play(0.7f);
    }

    static void pressBack() {
        engine::InputQueue::key(engine::KeyCode::Back, false);
        play(0.7f);
    }
};
