#pragma once

#include "ui/toolkit/LMLayerBase.h"

// A girl with a speech bubble tells when the next bonus comes. A tap closes the layer.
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
