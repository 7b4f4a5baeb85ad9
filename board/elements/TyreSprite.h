#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class TyreData;

// A stack of up to three tyres.
class TyreSprite : public MoveableSprite, public ClearableSprite {
public:
    static TyreSprite* create(TyreData* data);
    TyreSprite* createAMirrorSprite() override;
    TyreData* getTyreData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;

private:
    void hitTyre(float delay);
    void hitDuringLock(float delay);
    void playFall();
    void playLast();
};
