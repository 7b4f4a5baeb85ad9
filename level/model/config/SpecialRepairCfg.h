#pragma once

#include "level/model/config/SpecialRepairTables.h"

namespace lumaro2d {
class LMDictionary;
}

// Which special pieces refills bring, and how often, as a level defines it for a whole page or for one cell.
class SpecialRepairCfg : public SpecialRepairTables {
public:
    static constexpr const char* kCfgKeySpecialRepairRepairRates = "a";
    static constexpr const char* kCfgKeySpecialRepairRepairMaxCount = "b";
    static constexpr const char* kCfgKeySpecialRepairRepairMinCount = "c";
    static constexpr const char* kCfgKeySpecialRepairRepairMinRates = "d";
    static constexpr const char* kCfgKeySpecialRepairRepairColors = "e";
    static constexpr const char* kCfgKeySpecialRepairIsCirculating = "f";
    static constexpr const char* kCfgKeySpecialRepairRepairTotalCount = "g";
    static constexpr const char* kCfgKeySpecialRepairRepairLevel = "h";
    static constexpr const char* kCfgKeySpecialRepairRepairSpecialColors = "i";

    static SpecialRepairCfg* create(lumaro2d::LMDictionary* dictionary);
    static SpecialRepairCfg* createWithCfg(SpecialRepairCfg* other);
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    void initWithCfg(SpecialRepairCfg* other);                  // becomes a copy; null changes nothing
    void copyFromCfg(SpecialRepairCfg* other) { initWithCfg(other); }
    lumaro2d::LMDictionary* createCfgDic() const;               // null when there is nothing to write

    virtual bool getIsCirculating() const { return isCirculating; }
    virtual void setIsCirculating(bool value) { isCirculating = value; }

    int getRepairLevel(SpecialRepairType type) const { return find(levels, type); }
    const std::vector<int>& getAllRepairColors() const { return colors; }

    bool isEmpty() const;                                       // true when it never changes a refill
    // For `colors`, compares only their number. Ignores entries that `other` lacks, except in the rates.
    bool isSame(const SpecialRepairCfg* other) const;
};
