#pragma once

#include <string>

#include "level/model/config/SpecialRepairTables.h"

class ElementsLayerData;
class SpecialRepairCfg;

// Decides during play which special pieces refills bring, on a page or on one cell, and counts how many are left.
class SpecialRepairData : public SpecialRepairTables {
public:
    static SpecialRepairData* create(SpecialRepairCfg* cfg);    // never null; a null `cfg` brings no special pieces
    void initWithCfg(SpecialRepairCfg* cfg);

    int getRepairLevel(SpecialRepairType type) const { return find(levels, type, 1); }
    const std::vector<int>& getRepairColors() const { return colors; }

    // Picks at random what the next refill brings. The min and max counts need a layer, whose pieces are counted; when
    // it is null, they are ignored.
    SpecialRepairType randomSpecialType(ElementsLayerData* layer) const;
    void consumeOneSpecialRepair(SpecialRepairType type);

    // Gives the next fixed colour; false when there is none left.
    bool useFixedColor(int& color);

    std::string getDisplayFrameName() const;                    // the picture that marks the cell; empty for none

private:
    int getWeight(SpecialRepairType type, ElementsLayerData* layer) const;
    std::string getFrameName(SpecialRepairType type) const;

    size_t nextColor = 0;
};
