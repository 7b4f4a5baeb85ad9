#pragma once

#include "board/sprites/ClearableSprite.h"
#include "level/model/elements/CellList.h"

class ButterData;

// A cell of butter. After a turn in which no butter was cleared, one cell of butter spreads to a neighbour.
class ButterSprite : public ClearableSprite {
public:
    static ButterSprite* create(ButterData* data);
    ButterSprite* createAMirrorSprite() override;
    ButterData* getButterData() const;
    bool canSpreadNow() const;
    CellList getCanSpreadTile() const;                      // neighbours with a candy or tyre that it can spread to
    void clear() override;
};
