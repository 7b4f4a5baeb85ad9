#pragma once

#include "engine/ui/SpriteMenuItem.h"

namespace engine {
class TimedAction;
}

// The game's usual button. It shrinks while it is pressed and then springs back. With `idle` it slowly swells and
// shrinks, even while it is held. `runRemindAction` lets it wobble once to attract attention.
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

    // The scale to which all animations of the button return, by default 1. Set it before any animation runs. It
    // doesn't scale the button: call `setScale` too.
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
