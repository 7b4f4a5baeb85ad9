#pragma once

#include "level/model/elements/CellBlock.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementData.h"

// The length of a bottle divided by its width. Other numbers count as 1.
enum PerfumeAspect : int {
    kPerfumeAspect1 = 1,
    kPerfumeAspect2 = 2,
    kPerfumeAspect3 = 3,
};

// With 0 and 2 a bottle stands upright, with 1 and 3 it lies on its side. With other numbers it covers no cell.
enum PerfumeRotate : int {
    kPerfumeRotate0 = 0,
    kPerfumeRotate90 = 1,
    kPerfumeRotate180 = 2,
    kPerfumeRotate270 = 3,
};

// The size and rotation of a perfume bottle.
class PerfumeShape {
public:
    virtual ~PerfumeShape() = default;

    virtual PerfumeAspect getAspect() const { return aspect; }
    virtual void setAspect(PerfumeAspect value) { aspect = value; }
    virtual PerfumeRotate getRotate() const { return rotate; }
    virtual void setRotate(PerfumeRotate value) { rotate = value; }
    virtual int getMultiples() const { return multiples; }      // its width in cells
    virtual void setMultiples(int value) { multiples = value; }
    virtual bool getRandom() const { return random; }           // stored in levels, but no rule uses it
    virtual void setRandom(bool value) { random = value; }

    static int getAspectRatio(PerfumeAspect aspect);

protected:
    CellBlock getBlock(int row, int col) const;

private:
    PerfumeAspect aspect = kPerfumeAspect1;
    PerfumeRotate rotate = kPerfumeRotate0;
    int multiples = 1;
    bool random = false;
};

// A perfume bottle in a level: "011304" lies on its side, three columns long and one row high.
class PerfumeCfg : public ElementCfg, public PerfumeShape {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    CellPoints getOccupiedTiles() const { return getBlock(getRow(), getCol()).getCells(); }
    bool isOccupyTile(int row, int col) const { return getBlock(getRow(), getCol()).contains(row, col); }
};

// Lies under the other pieces and is collected when no flower grows on it. Nothing hits, moves or matches it.
class PerfumeData : public ElementData, public PerfumeShape {
public:
    static PerfumeData* create(PerfumeCfg* cfg) { return createWithCfg<PerfumeData>(cfg); }
    PerfumeData() : ElementData(kElementPerfume) {}
    void initWithCfg(PerfumeCfg* cfg);

    std::string getFrameName() const override { return "Perfume/perfume_" + std::to_string(getAspect()) + ".png"; }
    std::string getCollectFrameName() const override { return getFrameName(); }
    TargetCollectType getGoal() const override { return kTargetPerfume; }

    CellPoints getOccupiedTiles() const { return getBlock(getRow(), getCol()).getCells(); }
    bool isOccupyTile(int row, int col) const { return getBlock(getRow(), getCol()).contains(row, col); }
};
