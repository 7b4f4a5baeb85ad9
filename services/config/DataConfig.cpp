#include "services/config/DataConfig.h"

#include <cmath>
#include <utility>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "events/dailybonus/DailyBonusCfg.h"
#include "events/roulette/RouletteBonusCfg.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/json/LMPlistHelper.h"
#include "framework/platform/LMDeviceHelper.h"
#include "framework/values/LMEachDictionary.h"
#include "framework/values/LMString.h"
#include "level/model/config/LevelCfg.h"
#include "race/RaceChallengeCfg.h"
#include "rooms/config/BuildingCfg.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/story/ScenarioCfg.h"
#include "screw/CatClimberBoxCfg.h"
#include "screw/ScrewLevelCfg.h"
#include "screw/ScrewPropCfg.h"
#include "services/config/ConfigTable.h"
#include "services/config/GameConstants.h"
#include "services/config/GuideCfg.h"
#include "services/config/PropCfg.h"
#include "store/iap/IAPProductCfg.h"
#include "store/piggybank/PiggyBankConfig.h"

using namespace engine;
using namespace lumaro2d;

static DataConfig* instance = nullptr;

DataConfig::DataConfig() = default;
DataConfig::~DataConfig() = default;

DataConfig* DataConfig::shareInstance() {
    if (!instance) instance = new DataConfig();
    return instance;
}

void DataConfig::reset() {
    if (DataConfig* old = std::exchange(instance, nullptr)) old->release();
}

// The start-up read

// Logs the path of a pack that is missing, damaged or encrypted with another key: without it the game may stay black.
template <class Pack>
static Pack* report(Pack* pack, const std::string& path) {
    if (!pack) Log::writeOnce("Warning: can't read %s", path.c_str());
    return pack;
}

// The text of a pack is large; the pool releases it when this function returns.
static RefPtr<LMDictionary> readDictionary(const std::string& path) {
    AutoreleasePool pool;
    return report(LMKeyedArchiver::unarchiveDictionaryWithFile(path, kGameEncryptKey), path);
}

void DataConfig::decrypt() {
    developMode = false;
    parseGuideConfig();
    parseScenarioConfig();
    const auto config = readDictionary("Config/Config.bin");
    if (!config) return;
    parseMainConfig(config);
    parsePiggyBankConfig(config->tryToGetArrayValue("PiggyBank"));
}

void DataConfig::parseGuideConfig() {
    eachDictionary(LMPlistHelper::createDictionaryWithPlist("Config/Guide.plist"), [&](LMDictionary* entry) {
        auto* guide = GuideCfg::create(entry);
        storeConfig(guides, guide->getGuideID(), guide);
    });
}

void DataConfig::parseScenarioConfig() {
    eachDictionary(LMPlistHelper::createDictionaryWithPlist("Config/Scenario.plist"), [&](LMDictionary* entry) {
        auto* scenario = ScenarioCfg::create(entry);
        storeConfig(scenarios, scenario->getScenarioID(), scenario);
    });
}

static LMArray* productsOfPlatform(LMDictionary* platforms) {
    switch (LMDeviceHelper::getPlatform()) {
        case 100: return LMDictionary::tryToGetArrayValue(platforms, "Android");
        case 200: return LMDictionary::tryToGetArrayValue(platforms, "iOS");
        default: return nullptr;
    }
}

void DataConfig::parseMainConfig(LMDictionary* config) {
    if (auto* array = productsOfPlatform(config->tryToGetDictionaryValue("iap"))) parseIAPConfig(array);

    eachDictionary(config->tryToGetDictionaryValue("props"), [&](LMDictionary* entry) {
        auto* prop = PropCfg::create(entry);
        storeConfig(props, prop->getBoostID(), prop);
    });
    eachDictionary(config->tryToGetDictionaryValue("screwprops"), [&](LMDictionary* entry) {
        auto* prop = ScrewPropCfg::create(entry);
        storeConfig(screwProps, prop->getScrewBoostID(), prop);
    });

    if (auto* section = config->tryToGetDictionaryValue("DailyBonus")) {
        replaceConfig(dailyBonus, DailyBonusCfg::createWithCfg(section));
    }
    if (auto* section = config->tryToGetArrayValue("RouletteBonus")) {
        replaceConfig(rouletteBonus, RouletteBonusCfg::createWithCfg(section));
    }

    auto* story = config->tryToGetDictionaryValue("story");
    if (auto* array = LMDictionary::tryToGetArrayValue(story, "StoryBuilding")) parseStoryBuildingConfig(array);

    parseTreasureChallenge(config->tryToGetArrayValue("TreasureChallenge"), config->tryToGetArrayValue("CupChallenge"));
}

void DataConfig::parseIAPConfig(LMArray* array) {
    if (!array) return;
    for (IAPProductCfg* product : products) keepForThisFrame(product);
    products.clear();
    eachDictionary(array, [&](LMDictionary* entry) {
        products.add(RefPtr<IAPProductCfg>::adopt(new IAPProductCfg(entry)));
    });
}

void DataConfig::parseStoryBuildingConfig(LMArray* array) {
    if (!array) return;
    for (const auto& entry : storyBuildings) keepForThisFrame(entry.second);
    storyBuildings.clear();
    eachDictionary(array, [&](LMDictionary* entry) {
        const auto group = RefPtr<StoryBuildingCfg>::adopt(new StoryBuildingCfg(entry));
        storeConfig(storyBuildings, group->getType(), group);
    });
}

void DataConfig::parseTreasureChallenge(LMArray* boxes, LMArray* cups) {
    replaceConfig(treasureChallenge, RefPtr<TreasureChallengeCfg>::adopt(new TreasureChallengeCfg(boxes, cups)));
}

void DataConfig::parsePiggyBankConfig(LMArray* array) {
    replaceConfig(piggyBank, RefPtr<PiggyBankConfig>::adopt(new PiggyBankConfig(array)));
}

void DataConfig::parseRaceChallenge(LMDictionary* dictionary) {
    replaceConfig(raceChallenge, RefPtr<RaceChallengeCfg>::adopt(new RaceChallengeCfg(dictionary)));
}

void DataConfig::parseCatClimber(LMArray* array) {
    replaceConfig(catClimber, RefPtr<CatClimberBoxCfg>::adopt(new CatClimberBoxCfg(array)));
}

// Packs, read at the first request for one of their entries

// Reads the pack that contains the wanted entry, puts all of its entries into the table, and returns the wanted one.
template <class Cfg>
static Cfg* readPack(Map<int, Cfg*>& table, const std::string& pathBeforeNumber, int entriesInPack, int wanted) {
    const int number = static_cast<int>(std::ceil(static_cast<float>(wanted) / entriesInPack));
    const auto pack = readDictionary(pathBeforeNumber + std::to_string(number) + ".bin");
    if (!pack) return nullptr;

    for (const auto& [key, value] : *pack) {
        auto* entry = dynamic_cast<LMDictionary*>(value);
        if (!entry) continue;
        const int id = LMString::intValue(key);
        storeConfig(table, id, RefPtr<Cfg>::adopt(new Cfg(id, entry)));
    }
    return pack->contains(std::to_string(wanted)) ? table.at(wanted) : nullptr;
}

// A pack takes 1.5 MB of memory, so only two are kept. The level that is being played retains its own configuration.
LevelCfg* DataConfig::parseLevelFromPackageFile(int level) {
    if (levels.size() > kGameLevelNumPerBinFile) {
        for (const auto& entry : levels) keepForThisFrame(entry.second);
        levels.clear();
    }
    return readPack(levels, "Config/Levels/LevelPack", kGameLevelNumPerBinFile, level);
}

ScrewLevelCfg* DataConfig::parseScrewLevelFromPackageFile(int level) {
    return readPack(screwLevels, "Config/ScrewLevels/ScrewLevelPack", kGameLevelNumPerBinFile, level);
}

BuildingCfg* DataConfig::parseBuildingFromPackageFile(int building) {
    return readPack(buildings, "Config/Buildings/BuildingPack", kGameBuildingNumPerBinFile, building);
}

RoomCfg* DataConfig::parseRoomFromPackageFile(int room) {
    return readPack(rooms, "Config/Rooms/RoomPack", kGameRoomNumPerBinFile, room);
}

template <class Cfg>
Cfg* DataConfig::find(const Map<int, Cfg*>& table, int id, Cfg* (DataConfig::*readSource)(int),
                      Cfg* (DataConfig::*readPack)(int)) {
    if (auto* cfg = table.at(id)) return cfg;
    if (developMode) {
        if (auto* cfg = (this->*readSource)(id)) return cfg;
    }
    return (this->*readPack)(id);
}

LevelCfg* DataConfig::getLevelCfg(int level) {
    if (level < 1 || level > kGameTotalLevelNum) return nullptr;
    return find(levels, level, &DataConfig::parseLevelFromSingleFile, &DataConfig::parseLevelFromPackageFile);
}

ScrewLevelCfg* DataConfig::getScrewLevelCfg(int level) {
    if (level < 1 || level > kGameTotalScrewLevelNum) return nullptr;
    return find(screwLevels, level, &DataConfig::parseScrewLevelFromSingleFile,
                &DataConfig::parseScrewLevelFromPackageFile);
}

BuildingCfg* DataConfig::getBuildingCfg(int building) {
    return find(buildings, building, &DataConfig::parseBuildingFromSingleFile,
                &DataConfig::parseBuildingFromPackageFile);
}

RoomCfg* DataConfig::getRoomCfg(int room) {
    if (room < 1 || room > kGameTotalRoomNum) return nullptr;
    return find(rooms, room, &DataConfig::parseRoomFromSingleFile, &DataConfig::parseRoomFromPackageFile);
}

// Getters

float DataConfig::getDeviceFPS() {
    if (deviceFPS == 0) deviceFPS = LMDeviceHelper::getDeviceFPS();
    return deviceFPS;
}

int DataConfig::getTotalLevelNum() const { return kGameTotalLevelNum; }
PropCfg* DataConfig::getPropCfg(BoostID id) const { return props.at(id); }
ScrewPropCfg* DataConfig::getScrewPropCfg(ScrewBoostID id) const { return screwProps.at(id); }
GuideCfg* DataConfig::getGuideCfg(GuideID id) const { return guides.at(id); }
ScenarioCfg* DataConfig::getScenarioCfg(ScenarioID id) const { return scenarios.at(id); }
DailyBonusCfg* DataConfig::getDailyBonusCfg() const { return dailyBonus; }
RouletteBonusCfg* DataConfig::getRouletteBonusCfg() const { return rouletteBonus; }
TreasureChallengeCfg* DataConfig::getTreasureChallengeCfg() const { return treasureChallenge; }
PiggyBankConfig* DataConfig::getPiggyBankConfig() const { return piggyBank; }

const Map<StoryBuildingType, StoryBuildingCfg*>& DataConfig::getStoryBuildingConfigMap() {
    if (storyBuildings.empty()) decrypt();
    return storyBuildings;
}

StoryBuildingCfg* DataConfig::getStoryBuildingCfg(StoryBuildingType type) {
    return getStoryBuildingConfigMap().at(type);
}

int DataConfig::getTotalBuildingCount() {
    int count = 0;
    for (const auto& entry : getStoryBuildingConfigMap()) count += entry.second->getBuildingNum();
    return count;
}

RaceChallengeCfg* DataConfig::getRaceChallngeCfg() {
    if (!raceChallenge) parseRaceChallenge(readDictionary("Config/RaceChallengeCfg.bin"));
    return raceChallenge;
}

CatClimberBoxCfg* DataConfig::getCatClimberBoxCfg() {
    if (!catClimber) {
        const std::string path = "Config/CatClimberBoxCfg.bin";
        parseCatClimber(report(LMKeyedArchiver::unarchiveArrayWithFile(path, kGameEncryptKey), path));
    }
    return catClimber;
}
