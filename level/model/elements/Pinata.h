#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/MoveableElementData.h"
#include "level/model/elements/TargetAreaCfg.h"

// A pinata in a level: "0102|0103|0104|324" takes three hits and throws its three candies at these cells if it can. A
// list of fewer than three cells has no effect.
class PinataCfg : public TargetAreaCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual int getPinataLevel() const { return level; }
    virtual void setPinataLevel(int value) { level = value; }

private:
    int level = 3;
};

// Falls like a candy; its last hit throws pinata candies onto the board.
class PinataData : public ClearableElementData, public MoveableElementData {
public:
    static PinataData* create(PinataCfg* cfg) { return createWithCfg<PinataData>(cfg); }
    PinataData() : ElementData(kElementPinata) { setCanClearByNearMatch(true); }
    void initWithCfg(PinataCfg* cfg);

    std::string getFrameName() const override;
    TargetCollectType getMissileGoal() const override { return kTargetPinataCandy; }
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getPinataLevel() const { return level; }        // hits that it still takes
    virtual void setPinataLevel(int value) { level = value; }
    const CellList& getTargetAreas() const { return targetAreas; }

private:
    int level = 3;
    CellList targetAreas;
};
