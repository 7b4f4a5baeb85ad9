#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/HitsCfg.h"

class FlowerCfg : public HitsCfg {
public:
    virtual int getFlowerLevel() const { return level; }
    virtual void setFlowerLevel(int value) { level = value; }
};

// Grows in the water layer, often over a perfume, until its last hit clears it. No goal counts it.
class FlowerData : public ClearableElementData {
public:
    static FlowerData* create(FlowerCfg* cfg) { return createWithCfg<FlowerData>(cfg); }
    FlowerData() : ElementData(kElementFlower) {}
    void initWithCfg(FlowerCfg* cfg);

    std::string getFrameName() const override;
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getFlowerLevel() const { return level; }
    virtual void setFlowerLevel(int value) { level = value; }

private:
    int level = 1;
};
