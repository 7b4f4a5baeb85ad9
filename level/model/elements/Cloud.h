#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"

// A cloud in a level: "c332" takes three hits.
class CloudCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual int getCloudLevel() const { return level; }
    virtual void setCloudLevel(int value) { level = value; }

private:
    int level = 1;
};

// Hides the piece under it, which can't be matched or cleared, until its last hit.
class CloudData : public ClearableElementData {
public:
    static CloudData* create(CloudCfg* cfg) { return createWithCfg<CloudData>(cfg); }
    CloudData() : ElementData(kElementCloud) {}
    void initWithCfg(CloudCfg* cfg);

    std::string getFrameName() const override { return getFrameName(level); }
    static std::string getFrameName(int level);
    TargetCollectType getGoal() const override { return kTargetCloud; }
    bool countsNow() const override { return level == 1; }
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getCloudLevel() const { return level; }
    virtual void setCloudLevel(int value) { level = value; }

private:
    int level = 3;
};
