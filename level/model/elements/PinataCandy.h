#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/MoveableElementData.h"

// What a broken pinata throws onto the board. No level places it, so it has no code.
class PinataCandyData : public ClearableElementData, public MoveableElementData {
public:
    static PinataCandyData* create(int row, int col);
    PinataCandyData() : ElementData(kElementPinataCandy) { setCanClearByNearMatch(true); }
    bool init(int row, int col);

    std::string getFrameName() const override { return "GameElement/Pinata/pinata_candy.png"; }
    std::string getCollectFrameName() const override { return getFrameName(); }
    TargetCollectType getGoal() const override { return kTargetPinataCandy; }
};
