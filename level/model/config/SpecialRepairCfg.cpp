#include "level/model/config/SpecialRepairCfg.h"

#include <algorithm>

#include "engine/base/RefPtr.h"
#include "framework/values/LMNumber.h"
#include "level/model/config/LevelRecords.h"

using namespace engine;
using namespace lumaro2d;

SpecialRepairCfg* SpecialRepairCfg::create(LMDictionary* dictionary) {
    auto* created = new SpecialRepairCfg();
    created->initWithDic(dictionary);
    return finishCreate(created, true);
}

SpecialRepairCfg* SpecialRepairCfg::createWithCfg(SpecialRepairCfg* other) {
    auto* created = new SpecialRepairCfg();
    created->initWithCfg(other);
    return finishCreate(created, true);
}

static void readTable(const LMDictionary* dictionary, const char* key, SpecialRepairTable& table) {
    const auto* entries = dictionary->tryToGetDictionaryValue(key);
    if (!entries) return;
    for (const auto& entry : *entries) {
        const std::string& type = entry.first;
        table.emplace(SpecialRepairType(LMString::intValue(type)), readLevelNumber(entries, type.c_str()));
    }
}

void SpecialRepairCfg::initWithDic(LMDictionary* dictionary) {
    if (!dictionary) return;
    isCirculating = dictionary->tryToGetBoolValue(kCfgKeySpecialRepairIsCirculating);
    readTable(dictionary, kCfgKeySpecialRepairRepairRates, rates);
    readTable(dictionary, kCfgKeySpecialRepairRepairMinCount, minCounts);
    readTable(dictionary, kCfgKeySpecialRepairRepairMaxCount, maxCounts);
    readTable(dictionary, kCfgKeySpecialRepairRepairTotalCount, totalCounts);
    readTable(dictionary, kCfgKeySpecialRepairRepairMinRates, minRates);
    readTable(dictionary, kCfgKeySpecialRepairRepairLevel, levels);
    readTable(dictionary, kCfgKeySpecialRepairRepairSpecialColors, specialColors);

    const auto* array = dictionary->tryToGetArrayValue(kCfgKeySpecialRepairRepairColors);
    for (int i = 0; array && i < array->count(); ++i) colors.push_back(array->tryToGetIntValue(i));
}

void SpecialRepairCfg::initWithCfg(SpecialRepairCfg* other) {
    if (!other) return;
    setIsCirculating(other->getIsCirculating());
    SpecialRepairTables::operator=(*other);
}

// Leaves out entries that aren't above 0: they have no effect.
static void writeTable(LMDictionary* dictionary, const char* key, const SpecialRepairTable& table) {
    auto* entries = LMDictionary::create();
    for (const auto& [type, number] : table) {
        if (number > 0) writeLevelNumber(entries, std::to_string(type).c_str(), number);
    }
    if (!entries->empty()) dictionary->set(entries, key);
}

LMDictionary* SpecialRepairCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeTable(dictionary, kCfgKeySpecialRepairRepairRates, rates);
    writeTable(dictionary, kCfgKeySpecialRepairRepairMaxCount, maxCounts);
    writeTable(dictionary, kCfgKeySpecialRepairRepairMinCount, minCounts);
    writeTable(dictionary, kCfgKeySpecialRepairRepairTotalCount, totalCounts);
    writeTable(dictionary, kCfgKeySpecialRepairRepairMinRates, minRates);
    writeTable(dictionary, kCfgKeySpecialRepairRepairLevel, levels);
    writeTable(dictionary, kCfgKeySpecialRepairRepairSpecialColors, specialColors);
    if (!colors.empty()) {
        auto* array = LMArray::create();
        for (int color : colors) array->add(LMNumber::create(color));
        dictionary->set(array, kCfgKeySpecialRepairRepairColors);
    }
    if (dictionary->empty()) return nullptr;
    dictionary->set(LMNumber::create(getIsCirculating()), kCfgKeySpecialRepairIsCirculating);
    return dictionary;
}

bool SpecialRepairCfg::isEmpty() const {
    const auto isAboveZero = [](const auto& entry) { return entry.second > 0; };
    return std::none_of(rates.begin(), rates.end(), isAboveZero)
        && std::none_of(minRates.begin(), minRates.end(), isAboveZero) && colors.empty();
}

bool SpecialRepairCfg::isSame(const SpecialRepairCfg* other) const {
    if (!other || rates.size() != other->rates.size()) return false;
    const auto hasAll = [](const SpecialRepairTable& ours, const SpecialRepairTable& theirs) {
        return std::all_of(theirs.begin(), theirs.end(), [&](const auto& entry) {
            const auto found = ours.find(entry.first);
            return found != ours.end() && found->second == entry.second;
        });
    };
    return hasAll(rates, other->rates) && hasAll(minRates, other->minRates) && hasAll(minCounts, other->minCounts)
        && hasAll(maxCounts, other->maxCounts) && hasAll(totalCounts, other->totalCounts)
        && hasAll(levels, other->levels) && hasAll(specialColors, other->specialColors)
        && colors.size() == other->colors.size();
}
