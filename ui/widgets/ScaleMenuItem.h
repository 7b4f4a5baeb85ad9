#pragma once

#include "engine/ui/SpriteMenuItem.h"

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

    // The scale of a button at rest; set it before anything moves. It is 1 at first and doesn't scale the button itself.
    virtual void setOriginScale(float scale);

    void onPress() override;
    void onRelease() override;
    void onActivate() override;

protected:
    float originScale = 1;
    bool idle = false;
};
