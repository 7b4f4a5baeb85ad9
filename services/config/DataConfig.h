#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMArray;
class LMDictionary;
}
class BuildingCfg;
class CatClimberBoxCfg;
class DailyBonusCfg;
class GuideCfg;
class IAPProductCfg;
class LevelCfg;
class PiggyBankConfig;
class PropCfg;
class RaceChallengeCfg;
class RoomCfg;
class RouletteBonusCfg;
class ScenarioCfg;
class ScrewLevelCfg;
class ScrewPropCfg;
class StoryBuildingCfg;
class TreasureChallengeCfg;
enum ScenarioID : int;
enum StoryBuildingType : int;

// The game's configuration, read from packed files and kept until the process ends. `decrypt` reads the tutorials, the
// story's scenes and the main pack at the start; levels, buildings and rooms are read pack by pack, when first needed.
//
// Only levels are removed from memory again, when a third pack of them is needed. So a caller that uses a `LevelCfg`
// beyond this frame must retain it, as `LevelData` does. Getters return null, or 0, for what is missing.
class DataConfig : public engine::Ref {
public:
    static DataConfig* shareInstance();
    static void reset();                        // the next use starts empty. For tests

    void decrypt();                             // reads what is needed from the start
    lumaro2d::LMDictionary* encrypt();          // development: reads the source files instead; returns the main pack
    bool isDevelopMode() const { return developMode; }

    float getDeviceFPS();
    int getTotalLevelNum() const;

    LevelCfg* getLevelCfg(int level);
    ScrewLevelCfg* getScrewLevelCfg(int level);
    BuildingCfg* getBuildingCfg(int building);
    RoomCfg* getRoomCfg(int room);

    const engine::Vector<IAPProductCfg*>& getAllIAPProductCfgArray() const { return products; }
    const engine::Map<BoostID, PropCfg*>& getAllPropCfgs() const { return props; }
    PropCfg* getPropCfg(BoostID id) const;
    const engine::Map<ScrewBoostID, ScrewPropCfg*>& getAllScrewPropCfgs() const { return screwProps; }
    ScrewPropCfg* getScrewPropCfg(ScrewBoostID id) const;
    const engine::Map<GuideID, GuideCfg*>& getAllGuideCfgs() const { return guides; }
    GuideCfg* getGuideCfg(GuideID id) const;
    ScenarioCfg* getScenarioCfg(ScenarioID id) const;

    DailyBonusCfg* getDailyBonusCfg() const;
    RouletteBonusCfg* getRouletteBonusCfg() const;
    TreasureChallengeCfg* getTreasureChallengeCfg() const;
    PiggyBankConfig* getPiggyBankConfig() const;

    // These read the main pack first when there are no story buildings yet.
    const engine::Map<StoryBuildingType, StoryBuildingCfg*>& getStoryBuildingConfigMap();
    StoryBuildingCfg* getStoryBuildingCfg(StoryBuildingType type);
    int getTotalBuildingCount();

    // Read at the first call; empty when their pack is missing.
    RaceChallengeCfg* getRaceChallngeCfg();
    CatClimberBoxCfg* getCatClimberBoxCfg();

    // Each reads one section of the configuration. In the last four, null replaces the section with an empty one.
    void parseGuideConfig();
    void parseScenarioConfig();
    void parseIAPConfig(lumaro2d::LMArray* array);
    void parseStoryBuildingConfig(lumaro2d::LMArray* array);
    void parseTreasureChallenge(lumaro2d::LMArray* boxes, lumaro2d::LMArray* cups);
    void parsePiggyBankConfig(lumaro2d::LMArray* array);
    void parseRaceChallenge(lumaro2d::LMDictionary* dictionary);
    void parseCatClimber(lumaro2d::LMArray* array);

    // Each reads the pack that contains the entry, keeps all entries of that pack, and returns this one.
    LevelCfg* parseLevelFromPackageFile(int level);
    ScrewLevelCfg* parseScrewLevelFromPackageFile(int level);
    BuildingCfg* parseBuildingFromPackageFile(int building);
    RoomCfg* parseRoomFromPackageFile(int room);

    // Development: read one source file each.
    LevelCfg* parseLevelFromSingleFile(int level);
    ScrewLevelCfg* parseScrewLevelFromSingleFile(int level);
    BuildingCfg* parseBuildingFromSingleFile(int building);
    RoomCfg* parseRoomFromSingleFile(int room);
    lumaro2d::LMDictionary* parseLevelDicFromSingleFile(int level);
    lumaro2d::LMDictionary* parseScrewLevelDicFromSingleFile(int level);
    lumaro2d::LMDictionary* parseBuildingDicFromSingleFile(int building);
    lumaro2d::LMDictionary* parseRoomDicFromSingleFile(int room);

    // Development: write packs into the writable folder.
    void packageConfig(lumaro2d::LMDictionary* dictionary);
    void packageLevelConfig();
    void packageBuildingConfig();
    void packageRoomConfig();

private:
    DataConfig();
    ~DataConfig() override;

    // Reads the sections that have the same form in the main pack and in its sources.
    void parseMainConfig(lumaro2d::LMDictionary* config);

    // Gives an entry from its table. One that isn't there yet is read from its source (in development) or its pack.
    template <class Cfg>
    Cfg* find(const engine::Map<int, Cfg*>& table, int id, Cfg* (DataConfig::*readSource)(int),
              Cfg* (DataConfig::*readPack)(int));

    bool developMode = false;
    float deviceFPS = 0;
    engine::Map<int, LevelCfg*> levels;
    engine::Map<int, ScrewLevelCfg*> screwLevels;
    engine::Map<BoostID, PropCfg*> props;
    engine::Map<ScrewBoostID, ScrewPropCfg*> screwProps;
    engine::Map<GuideID, GuideCfg*> guides;
    engine::Map<ScenarioID, ScenarioCfg*> scenarios;
    engine::Vector<IAPProductCfg*> products;
    engine::RefPtr<DailyBonusCfg> dailyBonus;
    engine::RefPtr<RouletteBonusCfg> rouletteBonus;
    engine::Map<StoryBuildingType, StoryBuildingCfg*> storyBuildings;
    engine::Map<int, BuildingCfg*> buildings;
    engine::Map<int, RoomCfg*> rooms;
    engine::RefPtr<TreasureChallengeCfg> treasureChallenge;
    engine::RefPtr<PiggyBankConfig> piggyBank;
    engine::RefPtr<RaceChallengeCfg> raceChallenge;
    engine::RefPtr<CatClimberBoxCfg> catClimber;
};
