#pragma once

#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementData.h"

class ChampagneData;

// A champagne box in a level: "c0212" has order 2 and opens before those of order 1.
class ChampagneBoxCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual int getCollectOrder() const { return collectOrder; }
    virtual void setCollectOrder(int value) { collectOrder = value; }

private:
    int collectOrder = 1;
};

// Takes two bottles once it is open and counts when it is full. It doesn't fall, and it can't be hit or swapped.
class ChampagneBoxData : public ElementData {
public:
    static ChampagneBoxData* create(ChampagneBoxCfg* cfg) { return createWithCfg<ChampagneBoxData>(cfg); }
    ChampagneBoxData() : ElementData(kElementChampagneBox) {}
    void initWithCfg(ChampagneBoxCfg* cfg);

    std::string getFrameName() const override;
    std::string getCollectFrameName() const override { return "GameElement/Champagne/box_2.png"; }
    TargetCollectType getGoal() const override { return kTargetChampagneBox; }

    virtual bool getIsOpen() const { return isOpen; }
    virtual void setIsOpen(bool value) { isOpen = value; }
    virtual int getCurrentLevel() const { return bottles; }
    virtual void setCurrentLevel(int value) { bottles = value; }
    virtual int getCollectOrder() const { return collectOrder; }
    virtual void setCollectOrder(int value) { collectOrder = value; }

    bool canCollect() const { return !isFull(); }
    bool isFull() const { return bottles >= 2; }
    void collect(ChampagneData*) { ++bottles; }

private:
    bool isOpen = false;
    int bottles = 0;
    int collectOrder = 1;
};
