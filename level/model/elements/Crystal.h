#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/TargetAreaCfg.h"

// A crystal in a level: "0102|321" is blue (3) and recolours the candy at (1, 2) first.
class CrystalCfg : public TargetAreaCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;
};

// Stands still and is charged by three hits; then it recolours candies into its own colour and starts again.
class CrystalData : public ClearableElementData {
public:
    static CrystalData* create(CrystalCfg* cfg) { return createWithCfg<CrystalData>(cfg); }
    CrystalData() : ElementData(kElementCrystal) { setCanClearByNearMatch(true); }
    void initWithCfg(CrystalCfg* cfg);

    std::string getFrameName() const override { return getFrameName(getElementColor(), level); }
    static std::string getFrameName(ElementColor color, int level);     // limits both to the pictures that exist
    int getMaxedTargeted() const override { return 4 - level; }

    virtual int getCrystalLevel() const { return level; }       // 1 when new, 4 when charged
    virtual void setCrystalLevel(int value) { level = value; }
    const CellList& getTargetAreas() const { return targetAreas; }

private:
    int level = 1;
    CellList targetAreas;
};
