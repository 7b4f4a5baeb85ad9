#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <string>
#include <utility>

#include <gtest/gtest.h>

// Checks that no file of the game includes one of a higher layer, called floor here. The README's table of folders has
// the same order.

namespace {
enum Floor { kEngine, kFramework, kServices, kRecords, kToolkit, kBoard, kScreens };

// The floor of a file is that of the first pattern that matches its path.
const std::pair<std::regex, Floor> kFloors[] = {
    {std::regex("engine/.*"), kEngine},
    {std::regex("framework/.*"), kFramework},
    {std::regex("services/.*"), kServices},
    {std::regex("ui/.*"), kToolkit},
    {std::regex("level/scene/.*|app/.*|dialogs/.*|[a-z]+/(.*/)?(screen|view|dialogs|jewelstore)/.*"), kScreens},
    // The sources of these controllers use the board's classes. The model calls the controllers, so their headers
    // belong to the floor of the records.
    {std::regex("board/rules/(Game|Missile)Controller.*cpp"), kBoard},
    {std::regex("(level/model|board/rules|store|rooms|events|race|screw)/.*"), kRecords},
    {std::regex("board/.*"), kBoard},
};

// Services that load or save the records of the whole game, and so may include all of them.
const std::set<std::string> kRegistries = {
    "services/config/DataConfig.cpp", "services/config/DataConfigPackager.cpp", "services/save/UserData.cpp",
    "services/save/UserDataRewards.cpp",
};

Floor getFloor(const std::string& file) {
    for (const auto& [folder, floor] : kFloors) if (std::regex_match(file, folder)) return floor;
    ADD_FAILURE() << "no floor for " << file;
    return kEngine;
}

bool mayInclude(const std::string& file, const std::string& other) {
    if (getFloor(other) <= (kRegistries.count(file) ? kRecords : getFloor(file))) return true;
    // Services may also include payments, boosters and the positions of cells.
    static const std::regex known("store/(iap|offers)/.*|screw/ScrewPropCfg.h|level/model/config/TilePos.h");
    if (getFloor(file) == kServices) return std::regex_match(other, known);
    return file.starts_with("board/") && other.starts_with("level/scene/");
}

template <class Visit>
void eachInclude(Visit visit) {
    namespace fs = std::filesystem;
    static const std::set<std::string> kOthers = {"bench", "build", "content", "desktop", "scripts", "tests"};
    const std::regex include("#include \"(.+)\"");
    for (const auto& folder : fs::directory_iterator(".")) {
        const std::string name = folder.path().filename();
        if (!folder.is_directory() || name[0] == '.' || kOthers.count(name)) continue;
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            std::ifstream lines(file.path());
            std::smatch found;
            for (std::string line; file.is_regular_file() && std::getline(lines, line);) {
                if (std::regex_match(line, found, include)) visit(file.path().lexically_normal().string(), found[1]);
            }
        }
    }
}
}  // namespace

TEST(Includes, PointDownTheFloors) {
    int count = 0;
    eachInclude([&](const std::string& file, const std::string& other) {
        ++count;
        EXPECT_TRUE(mayInclude(file, other)) << file << " includes " << other;
    });
    EXPECT_GT(count, 1000);
}
