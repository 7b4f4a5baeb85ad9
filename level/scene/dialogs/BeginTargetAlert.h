#pragma once

#include "level/scene/dialogs/LevelAlertBase.h"

// The banner that names the goals when a level begins. It drops in over the boards; a tap closes it early.
class BeginTargetAlert : public LevelAlertBase {
public:
    static BeginTargetAlert* create(LevelData* level) { return createAlert<BeginTargetAlert>(level); }
    explicit BeginTargetAlert(LevelData* level);

    float alertShadowOpacity() override { return 0.3f; }
    void onKeyReleased(engine::KeyCode key, engine::Event* event) override;
    bool onKeyBackAction() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void didShow() override;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    void requestDismiss();

    bool dismissRequested = false;                  // tapped during the entrance
};
