#pragma once

#include "board/elements/ContainerSprite.h"

class LipstickBoxData;

// A box of nine lipsticks. The first hit opens it; each further one takes the last lipstick.
class LipstickBoxSprite : public ContainerSprite {
public:
    static LipstickBoxSprite* create(LipstickBoxData* data);
    LipstickBoxSprite* createAMirrorSprite() override;
    LipstickBoxData* getLipstickBoxData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void additionalClear(float delay, ElementColor) override { additionalClear(delay); }
    void willClear() override;

    engine::Vec2 getLipstickPosInWorld(int number) const;   // numbers start at 1; (0, 0) for none
    void playDropAni(int number, bool withEffect, float delay);     // `withEffect` when no goal takes it

protected:
    float finishHits() override;

private:
    void open();

    engine::Map<int, engine::Sprite*> lipsticks;
    bool isOpening = false;
};
