#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class PinataCandyData;

class PinataCandySprite : public MoveableSprite, public ClearableSprite {
public:
    static PinataCandySprite* create(PinataCandyData* data);
    PinataCandySprite* createAMirrorSprite() override;
    PinataCandyData* getPinataCandyData() const;

    void clear() override;
    void willClear() override;
};
