// Development builds: the configuration read from its sources, and the packs written from them.

#include <algorithm>
#include <functional>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/json/LMPlistHelper.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "level/model/config/LevelCfg.h"
#include "rooms/config/BuildingCfg.h"
#include "rooms/config/RoomCfg.h"
#include "screw/ScrewLevelCfg.h"
#include "services/config/ConfigTable.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"

using namespace engine;
using namespace lumaro2d;

static LMDictionary* readJsonDictionary(const std::string& path) {
    auto* json = LMJson::parseFile(path);
    return json && json->isDictionary() ? json->dictionaryValue() : nullptr;
}

static LMArray* readJsonArray(const std::string& path) {
    auto* json = LMJson::parseFile(path);
    return json && json->isArray() ? json->arrayValue() : nullptr;
}

LMDictionary* DataConfig::encrypt() {
    developMode = true;
    parseGuideConfig();
    parseScenarioConfig();

    auto* config = LMDictionary::create();
    config->set(LMPlistHelper::createDictionaryWithPlist("ConfigDev/IAP/Product.plist"), "iap");
    config->set(LMPlistHelper::createDictionaryWithPlist("ConfigDev/Boosts.plist"), "props");
    config->set(LMPlistHelper::createDictionaryWithPlist("ConfigDev/ScrewBoosts.plist"), "screwprops");
    config->set(LMPlistHelper::createDictionaryWithPlist("ConfigDev/DailyBonus.plist"), "DailyBonus");
    config->set(LMPlistHelper::createArrayWithPlist("ConfigDev/RouletteBonus.plist"), "RouletteBonus");
    config->set(readJsonDictionary("ConfigDev/Story/Story.json"), "story");
    config->set(readJsonArray("ConfigDev/TreasureChallenge/TreasureChallenge.json"), "TreasureChallenge");
    config->set(readJsonArray("ConfigDev/TreasureChallenge/CupChallenge.json"), "CupChallenge");
    config->set(readJsonArray("ConfigDev/PiggyBank/PiggyBank.json"), "PiggyBank");
    parseMainConfig(config);

    // Without a source file these two sections stay as they are.
    if (auto* bank = config->tryToGetArrayValue("PiggyBank")) parsePiggyBankConfig(bank);
    if (auto* race = readJsonDictionary("ConfigDev/RaceChallenge/RaceChallenge.json")) parseRaceChallenge(race);
    return config;
}

// Single entries

LMDictionary* DataConfig::parseLevelDicFromSingleFile(int level) {
    return readJsonDictionary("ConfigDev/Levels/Level_" + std::to_string(level) + ".json");
}

LMDictionary* DataConfig::parseScrewLevelDicFromSingleFile(int level) {
    return readJsonDictionary("ConfigDev/ScrewLevels/Level_" + std::to_string(level) + ".json");
}

LMDictionary* DataConfig::parseBuildingDicFromSingleFile(int building) {
    return readJsonDictionary("ConfigDev/Story/Buildings/Building" + std::to_string(building) + ".json");
}

LMDictionary* DataConfig::parseRoomDicFromSingleFile(int room) {
    return readJsonDictionary("ConfigDev/Story/Rooms/Room" + std::to_string(room) + ".json");
}

template <class Cfg>
static Cfg* parseAndStore(Map<int, Cfg*>& table, int id, LMDictionary* source) {
    if (!source) return nullptr;
    storeConfig(table, id, RefPtr<Cfg>::adopt(new Cfg(id, source)));
    return table.at(id);
}

LevelCfg* DataConfig::parseLevelFromSingleFile(int level) {
    return parseAndStore(levels, level, parseLevelDicFromSingleFile(level));
}

ScrewLevelCfg* DataConfig::parseScrewLevelFromSingleFile(int level) {
    return parseAndStore(screwLevels, level, parseScrewLevelDicFromSingleFile(level));
}

BuildingCfg* DataConfig::parseBuildingFromSingleFile(int building) {
    return parseAndStore(buildings, building, parseBuildingDicFromSingleFile(building));
}

RoomCfg* DataConfig::parseRoomFromSingleFile(int room) {
    return parseAndStore(rooms, room, parseRoomDicFromSingleFile(room));
}

// Packs

void DataConfig::packageConfig(LMDictionary* dictionary) {
    const std::string path = Files::getWritableFolder() + "Config.bin";
    if (LMKeyedArchiver::archiveDictionaryToFile(dictionary, path, kGameEncryptKey)) {
        Log::write("archived config file: %s", path.c_str());
    }
}

// One kind of entry and the packs that hold it.
struct PackKind {
    const char* name;
    const char* folder;
    int entriesInPack;
};

// Leaves out entries without a source, and packs without an entry. Returns the folder of the packs.
static std::string writePacks(const PackKind& kind, int total, const std::function<LMDictionary*(int)>& readSource) {
    const std::string folder = Files::getWritableFolder() + kind.folder;
    Files::createFolder(folder);

    for (int first = 1, number = 1; first <= total; first += kind.entriesInPack, ++number) {
        AutoreleasePool pool;
        auto* pack = LMDictionary::create();
        for (int id = first; id <= std::min(first + kind.entriesInPack - 1, total); ++id) {
            auto* source = readSource(id);
            if (!source || source->empty()) {
                Log::write("Warning: %s %d cfg is empty, package failed!", kind.name, id);
                continue;
            }
            source->remove("ID");                       // the entry's key already tells it
            pack->set(source, std::to_string(id));
        }
        if (pack->empty()) continue;
        const std::string path = folder + kind.name + "Pack" + std::to_string(number) + ".bin";
        LMKeyedArchiver::archiveDictionaryToFile(pack, path, kGameEncryptKey);
    }
    return folder;
}

void DataConfig::packageLevelConfig() {
    const std::string folder = writePacks({"Level", "LevelPackgae/", kGameLevelNumPerBinFile}, kGameTotalLevelNum,
                                          [this](int level) { return parseLevelDicFromSingleFile(level); });
    Log::write("archived level package: %s", folder.c_str());
}

void DataConfig::packageBuildingConfig() {
    const std::string folder = writePacks({"Building", "Buildings/", kGameBuildingNumPerBinFile},
                                          getTotalBuildingCount(),
                                          [this](int building) { return parseBuildingDicFromSingleFile(building); });
    Log::write("archived building package: %s", folder.c_str());
}

void DataConfig::packageRoomConfig() {
    writePacks({"Room", "Rooms/", kGameRoomNumPerBinFile}, kGameTotalRoomNum,
               [this](int room) { return parseRoomDicFromSingleFile(room); });
}
