#pragma once

#include "board/sprites/ClearableSprite.h"
#include "level/model/elements/CellList.h"

class ButterData;

// A cell of butter. Some butter spreads after a turn in which none was cleared.
class ButterSprite : public ClearableSprite {
public:
    static ButterSprite* create(ButterData* data);
    ButterSprite* createAMirrorSprite() override;
    ButterData* getButterData() const;
    bool canSpreadNow() const;
    CellList getCanSpreadTile() const;                      // free cells next to it with a candy or tyre on them
    void clear() override;
};
