#pragma once

#include "level/model/elements/ElementData.h"
#include "level/model/elements/PlainCfg.h"

class WaterCfg : public PlainCfg {};

// Spreads under the pieces. In levels with a carpet goal, water is drawn as carpet and counts for that goal.
class WaterData : public ElementData {
public:
    static WaterData* create(WaterCfg* cfg) { return createWithCfg<WaterData>(cfg); }
    WaterData() : ElementData(kElementWater) {}

    std::string getFrameName() const override { return isCarpet ? "" : "GameElement/Water/wave.png"; }
    std::string getCollectFrameName() const override { return "GameElement/Carpet/carpet.png"; }
    TargetCollectType getGoal() const override { return isCarpet ? kTargetCarpet : kTargetNone; }

    virtual bool getIsCarpet() const { return isCarpet; }
    virtual void setIsCarpet(bool value) { isCarpet = value; }

private:
    bool isCarpet = false;
};
