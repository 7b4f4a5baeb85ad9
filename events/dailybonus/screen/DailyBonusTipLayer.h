#pragma once

#include "ui/toolkit/LMLayerBase.h"

// The girl says when the next bonus comes. A tap ends it.
class DailyBonusTipLayer : public lumaro2d::LMLayerBase {
public:
    static DailyBonusTipLayer* create();
    bool init() override;
    void show();
    void dismiss();                                 // fades out and removes itself

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;

private:
    bool isMoving = false;
};
