#include <cstdio>
#include <exception>
#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>

#include "content/tool/Output.h"
#include "content/tool/levels/LevelText.h"
#include "content/tool/levels/Levels.h"
#include "content/tool/packs/Guides.h"
#include "content/tool/packs/MainConfig.h"
#include "content/tool/packs/Rooms.h"
#include "content/tool/packs/Scenes.h"
#include "content/tool/packs/ScrewLevels.h"
#include "content/tool/packs/Sources.h"
#include "content/tool/packs/StagingFolder.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/values/LMDictionary.h"
#include "level/model/config/LevelCfg.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"

using namespace content;
using namespace lumaro2d;

namespace {

std::string numbered(const char* name, int number) { return name + std::to_string(number) + ".bin"; }

// Writes a pack for which the game has no packager.
void archive(const LMDictionary* pack, const std::string& path) {
    const bool isWritten = LMKeyedArchiver::archiveDictionaryToFile(pack, path, kGameEncryptKey);
    if (!isWritten) throw std::runtime_error("can't write " + path);
}

void writeLevels(const Sources& sources, const Output& output) {
    const StagingFolder staging(output);
    const Levels levels(sources.getPath("levels"));
    for (int number = 1; number <= kGameTotalLevelNum; ++number) {
        const engine::AutoreleasePool perLevel;
        staging.add("Levels/Level_" + std::to_string(number) + ".json", levels.make(number).cfg->createCfgDic());
    }
    DataConfig::shareInstance()->packageLevelConfig();
    for (int pack = 1; (pack - 1) * kGameLevelNumPerBinFile < kGameTotalLevelNum; ++pack) {
        staging.moveToAssets(numbered("LevelPackgae/LevelPack", pack), numbered("Config/Levels/LevelPack", pack));
    }
    writeGuides(sources, levels, output);
}

void writeSample(const Sources& sources, const Output& output) {
    auto* sample = LMDictionary::create();
    for (LevelCfg* level : LevelText::readFile(sources.getPath("levels/sample.txt"))) {
        sample->set(level->createCfgDic(), std::to_string(level->getLevelID()));
    }
    archive(sample, output.getPath("Config/Levels/LevelPackSample.bin"));
}

void writeScrewLevels(const Sources& sources, const Output& output) {
    const ScrewLevels levels(sources.getPath("levels/screws.txt"));
    LMDictionary* packs[] = {LMDictionary::create(), LMDictionary::create()};
    for (int number = 1; number <= kGameTotalScrewLevelNum; ++number) {
        packs[(number - 1) / kGameLevelNumPerBinFile]->set(levels.createLevel(number), std::to_string(number));
    }
    archive(packs[0], output.getPath(numbered("Config/ScrewLevels/ScrewLevelPack", 1)));
    archive(packs[1], output.getPath(numbered("Config/ScrewLevels/ScrewLevelPack", 2)));
}

void writeConfig(const Sources& sources, const Output& output) {
    const StagingFolder staging(output);
    addMainConfig(sources, staging);
    addRooms(sources, staging);
    auto* game = DataConfig::shareInstance();
    game->packageConfig(game->encrypt());
    game->packageBuildingConfig();
    game->packageRoomConfig();
    staging.moveToAssets("Config.bin", "Config/Config.bin");
    staging.moveToAssets("Buildings/BuildingPack1.bin", "Config/Buildings/BuildingPack1.bin");
    staging.moveToAssets("Rooms/RoomPack1.bin", "Config/Rooms/RoomPack1.bin");

    archive(createRaces(sources), output.getPath("Config/RaceChallengeCfg.bin"));
    LMKeyedArchiver::archiveArrayToFile(createScrewBoxes(sources), output.getPath("Config/CatClimberBoxCfg.bin"),
                                        kGameEncryptKey);
    writeScenes(sources, output);
}

// Makes the packs whose sources have changed, or all of them when this program was rebuilt.
void makePacks(const Sources& sources, Output& output) {
    const std::filesystem::path program = "/proc/self/exe";
    const std::string version = std::to_string(std::filesystem::file_size(program)) + " "
        + std::to_string(std::filesystem::last_write_time(program).time_since_epoch().count());
    const auto make = [&](const std::vector<std::string>& packs, const std::vector<std::string>& from, auto write) {
        const engine::AutoreleasePool pool;
        try {
            output.makeIfChanged(packs, version + sources.join(from), [&] { write(sources, output); });
        } catch (const std::exception& error) {
            throw std::runtime_error(packs[0] + ": " + error.what());
        }
    };

    std::vector<std::string> packs = {"Config/Guide.plist"};
    for (int level = 1; level <= kGameTotalLevelNum; level += kGameLevelNumPerBinFile) {
        packs.push_back(numbered("Config/Levels/LevelPack", 1 + level / kGameLevelNumPerBinFile));
    }
    make(packs, {"levels/shapes.txt", "levels/tutorial.txt", "levels/moves.txt", "config/guide.json"}, writeLevels);
    make({"Config/Levels/LevelPackSample.bin"}, {"levels/sample.txt"}, writeSample);
    make({"Config/ScrewLevels/ScrewLevelPack1.bin", "Config/ScrewLevels/ScrewLevelPack2.bin"}, {"levels/screws.txt"},
         writeScrewLevels);
    make({"Config/Config.bin", "Config/Buildings/BuildingPack1.bin", "Config/Rooms/RoomPack1.bin",
          "Config/RaceChallengeCfg.bin", "Config/CatClimberBoxCfg.bin", "Config/Scenario.plist"},
         {"config/products.json", "config/boosters.json", "config/daily-bonus.json", "config/wheel.json",
          "config/treasure.json", "config/piggy-bank.json", "config/race.json", "config/screw-boxes.json",
          "config/rooms.json", "config/story.json"},
         writeConfig);
}

void showLevels(const Sources& sources, int first, int last) {
    const Levels levels(sources.getPath("levels"));
    for (int number = first; number <= last; ++number) {
        const engine::AutoreleasePool perLevel;
        std::printf("%s\n", LevelText::write(levels.make(number).cfg).c_str());
    }
}

}  // namespace

// Makes the game's configuration and levels from the content folder, or prints levels as text.
int main(int argc, char** argv) {
    const bool isForShow = (argc == 4 || argc == 5) && std::string(argv[2]) == "show";
    if (argc != 3 && !isForShow) {
        std::fprintf(stderr, "Use: packs SOURCE ASSETS\n     packs SOURCE show FIRST [LAST]\n");
        return 2;
    }
    const engine::AutoreleasePool pool;
    engine::Log::setSink([](const std::string& line) {
        if (line.starts_with("Warning")) std::fprintf(stderr, "%s\n", line.c_str());
    });
    try {
        const Sources sources(argv[1]);
        Output output(argv[2]);
        if (isForShow) {
            showLevels(sources, std::stoi(argv[3]), std::stoi(argv[argc - 1]));
        } else {
            makePacks(sources, output);
        }
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
