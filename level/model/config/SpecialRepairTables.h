#pragma once

#include <map>
#include <vector>

#include "engine/base/Ref.h"
#include "level/model/config/LevelTypes.h"

// A number for each kind of special refill.
using SpecialRepairTable = std::map<SpecialRepairType, int>;

// The numbers that decide which special pieces refills bring: as a level defines them (`SpecialRepairCfg`), and as they
// are counted down during play (`SpecialRepairData`).
class SpecialRepairTables : public engine::Ref {
public:
    // How likely a refill brings a piece of this kind, in percent: the min rate while no more than the min count of
    // them are on the board, then the rate, and 0 from the max count on. All are 0 for a kind without an entry.
    int getRepairRate(SpecialRepairType type) const { return find(rates, type); }
    int getRepairMinCount(SpecialRepairType type) const { return find(minCounts, type); }
    int getRepairMaxCount(SpecialRepairType type) const { return find(maxCounts, type); }
    int getRepairTotalCount(SpecialRepairType type) const { return find(totalCounts, type); } // still to come
    int getRepairMinRate(SpecialRepairType type) const { return find(minRates, type); }
    int getRepairSpecialColors(SpecialRepairType type) const { return find(specialColors, type); }

    const SpecialRepairTable& getAllRepairRates() const { return rates; }
    const SpecialRepairTable& getAllRepairMinCount() const { return minCounts; }
    const SpecialRepairTable& getAllRepairMaxCount() const { return maxCounts; }
    const SpecialRepairTable& getAllRepairTotalCount() const { return totalCounts; }
    const SpecialRepairTable& getAllRepairMinRates() const { return minRates; }
    const SpecialRepairTable& getAllRepairLevels() const { return levels; }
    const SpecialRepairTable& getAllRepairSpecialColors() const { return specialColors; }

protected:
    static int find(const SpecialRepairTable& table, SpecialRepairType type, int missing = 0) {
        const auto found = table.find(type);
        return found == table.end() ? missing : found->second;
    }

    SpecialRepairTable rates;
    SpecialRepairTable minCounts;
    SpecialRepairTable maxCounts;
    SpecialRepairTable totalCounts;
    SpecialRepairTable minRates;
    SpecialRepairTable levels;
    SpecialRepairTable specialColors;
    std::vector<int> colors;            // given to refilled pieces one after another; 7 is a doll
    bool isCirculating = false;         // the colours start again when they are used up
};
