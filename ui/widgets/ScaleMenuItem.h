#pragma once

#include "engine/ui/SpriteMenuItem.h"

namespace engine {
class TimedAction;
}

// The button of every screen. It shrinks under the finger and springs back; with `idle` it breathes while nobody
// touches it, and `runRemindAction` lets it wobble once to draw the eye.
class ScaleMenuItem : public engine::SpriteMenuItem {
public:
    static ScaleMenuItem* create(engine::Node* normal, engine::Node* selected, const Callback& callback,
                                 bool idle = false);
    static ScaleMenuItem* create(engine::Node* normal, engine::Node* selected, engine::Node* disabled,
                                 const Callback& callback, bool idle = false);

    using engine::SpriteMenuItem::init;
    virtual bool init(engine::Node* normal, engine::Node* selected, const Callback& callback, bool idle);
    virtual bool init(engine::Node* normal, engine::Node* selected, engine::Node* disabled, const Callback& callback,
                      bool idle);

    virtual void runIdleAction();
    virtual void stopIdleAction();
    virtual void runRemindAction();
    virtual void stopRemindAction();

    // The scale at rest, 1 at first; set it before anything moves. It doesn't scale the button itself.
    virtual void setOriginScale(float scale);

    void onPress() override;
    void onRelease() override;
    void onActivate() override;
    void setEnabled(bool on) override;

protected:
    float originScale = 1;

private:
    void runPressAction(engine::TimedAction* change);

    bool idle = false;
};
