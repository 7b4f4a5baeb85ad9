#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class FireworkData;

// A firework. It matches like a candy. When it goes off, `MissileController` launches its rockets.
class FireworkSprite : public ClearableSprite, public MoveableSprite {
public:
    static FireworkSprite* create(FireworkData* data);
    FireworkSprite* createAMirrorSprite() override;
    FireworkData* getFireworkData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;

private:
    void charge(float delay);
    void playDisappear();
};
