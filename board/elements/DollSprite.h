#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class DollData;

// A doll. Hits only take its locks. It is collected on the cells where dolls leave the board.
class DollSprite : public MoveableSprite, public ClearableSprite {
public:
    static DollSprite* create(DollData* data);
    DollSprite* createAMirrorSprite() override;
    DollData* getDollData() const;

    void collect();
    void clear() override;
    void additionalClear(float delay) override;

private:
    void leave();
};
