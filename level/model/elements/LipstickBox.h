#pragma once

#include "level/model/elements/TwoByTwo.h"

class LipstickBoxCfg : public TwoByTwoCfg {
public:
    std::string getCfgCode() const override { return getTypeCode(); }
};

// The first hit opens it, each further one takes one of its nine lipsticks.
class LipstickBoxData : public TwoByTwoData {
public:
    static LipstickBoxData* create(LipstickBoxCfg* cfg) { return createWithCfg<LipstickBoxData>(cfg); }
    LipstickBoxData() : ElementData(kElementLipstickBox) {}

    std::string getFrameName() const override;
    std::string getCollectFrameName() const override { return "GameElement/LipstickBox/lipstick.png"; }
    TargetCollectType getGoal() const override { return kTargetLipstick; }
    bool countsNow() const override { return !isClosed; }
    int getMaxedTargeted() const override { return isClosed ? 1 : count; }

    virtual bool getIsClosed() const { return isClosed; }
    virtual void setIsClosed(bool value) { isClosed = value; }
    virtual int getLipstickCount() const { return count; }      // left in the box
    virtual void setLipstickCount(int value) { count = value; }

private:
    bool isClosed = true;
    int count = 9;
};
