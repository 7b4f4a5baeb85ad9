#pragma once

#include <string>

#include "level/model/config/SpecialRepairTables.h"

class ElementsLayerData;
class SpecialRepairCfg;

// What is left during play of the special pieces that refills bring, on a page or on one cell.
class SpecialRepairData : public SpecialRepairTables {
public:
    static SpecialRepairData* create(SpecialRepairCfg* cfg);    // never null; without `cfg` nothing special comes
    void initWithCfg(SpecialRepairCfg* cfg);

    int getRepairLevel(SpecialRepairType type) const { return find(levels, type, 1); }
    const std::vector<int>& getRepairColors() const { return colors; }

    // Draws what the next refill brings. Only with a layer do the min and max counts hold: its pieces are counted.
    SpecialRepairType randomSpecialType(ElementsLayerData* layer) const;
    void consumeOneSpecialRepair(SpecialRepairType type);

    // Gives the next fixed colour; false when there is none left.
    bool useFixedColor(int& color);

    std::string getDisplayFrameName() const;                    // the mark on the cell; empty for none

private:
    int getWeight(SpecialRepairType type, ElementsLayerData* layer) const;
    std::string getFrameName(SpecialRepairType type) const;

    size_t nextColor = 0;
};
