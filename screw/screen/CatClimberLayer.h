#pragma once

#include "app/mainscreen/MainLayerBase.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

class CatStairLayer;

// The main screen of the screw levels: a tower with a stair for each. The scene that plays such a level isn't part of
// the game yet, so the start button leads nowhere.
class CatClimberLayer : public MainLayerBase {
public:
    static CatClimberLayer* create(MainSource source);

    bool init(MainSource source) override;
    void onEnter() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onButtonPressed(MainButtonTag tag) override;
    void quickPlayAction() override;
    void loadResources() override;

    CatStairLayer* getCatStairLayer() const { return stairLayer; }
    void showBuyScrewBatteryAlert(engine::Ref* sender);

private:
    lumaro2d::LMSpriteFrameLoader sheets;
    CatStairLayer* stairLayer = nullptr;            // a child
};
