#include "desktop/Options.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <iterator>
#include <limits>
#include <sstream>
#include <utility>

#include "desktop/gallery/Gallery.h"
#include "desktop/robot/RobotRun.h"
#include "desktop/screens/ScreenList.h"
#include "desktop/screens/ScreenStage.h"
#include "services/config/GameConstants.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Each of these functions reads the value of an option. False when the option can't have that value.

template <auto kMember>
bool turnOn(const std::string&, Options& options) { return options.*kMember = true; }

template <auto kMember, int kLeast = 1, int kMost = std::numeric_limits<int>::max()>
bool readNumber(const std::string& text, Options& options) {
    std::istringstream words(text);
    auto& number = options.*kMember;
    return words >> number && words.eof() && number >= kLeast && number <= kMost;
}

bool readSteps(const std::string& file, Options& options) {
    options.steps = file;
    return !file.empty();
}

bool readPage(const std::string& name, Options& options) {
    options.page = name;
    return ScreenList::find(name) || Gallery::hasPage(name);
}

bool readLanguage(const std::string& name, Options& options) {
    options.language = ScreenStage::findLanguage(name);
    return options.language != LMLanguageType::None;
}

bool readSize(const std::string& text, Options& options) {
    Size& size = options.size;
    char rest = 0;
    return std::sscanf(text.c_str(), "%fx%f%c", &size.width, &size.height, &rest) == 2 && size.width >= 1
        && size.height >= 1;
}

bool readPurchases(const std::string& name, Options& options) {
    using enum DesktopHost::Purchases;
    for (const auto& [known, end] : {std::pair{"succeed", Succeed}, {"refused", Refused}, {"pending", Pending}}) {
        if (name != known) continue;
        options.host.purchases = end;
        return true;
    }
    return false;
}

bool readConfig(const std::string& file, Options& options) {
    options.host.remoteConfig = std::filesystem::absolute(file);
    return std::filesystem::exists(file);
}

bool readRobot(const std::string& levels, Options& options) {
    return RobotRun::readLevels(levels, options.robotFrom, options.robotTo) && options.robotTo <= kGameTotalLevelNum;
}

struct Option {
    const char* name;
    const char* value;                              // describes the value that follows; empty when none does
    const char* help;
    bool (*read)(const std::string& value, Options& options);
};
constexpr Option kOptions[] = {
    {"--page", "NAME", "shows a screen of the game alone, or a page of the gallery", readPage},
    {"--level", "NUMBER", "begins this level; with --page it is the one that the player has reached",
     readNumber<&Options::level, 1, kGameTotalLevelNum + 1>},
    {"--language", "NAME", "the language of that page or level", readLanguage},
    {"--size", "WIDTHxHEIGHT", "the size of the window in pixels; 1280x720 unless given", readSize},
    {"--run", "FILE", "plays the steps of a file, one a line: wait SECONDS, tap X Y, drag X Y X Y SECONDS, back, type TEXT,\n"
     "shot FILE.png, play LEVEL FOLDER (like a newcomer until that level is open, with pictures of all new things)",
     readSteps},
    {"--offscreen", "", "draws without a window, as fast as it can, until the steps are done",
     turnOn<&Options::offscreen>},
    {"--purchases", "END", "how purchases end: succeed, refused or pending; succeed unless given", readPurchases},
    {"--config", "FILE", "the values of remote configuration, a JSON object: {\"rate_start_level\": 5}", readConfig},
    {"--robot", "LEVELS", "lets a robot play levels, \"12\" or \"1-740\", and says where it had trouble",
     readRobot},
    {"--seeds", "COUNT", "how often the robot plays each level", readNumber<&Options::seeds>},
    {"--limits", "", "with --robot: finds good boards for changed levels, writes content/levels/moves.txt, and says\n"
     "how often each level is won within its own limit and without boosters", turnOn<&Options::limits>},
    {"--restless", "SECONDS", "plays everything, or a page and level, at random for so many seconds of the game's\n"
     "time, and says what went wrong", readNumber<&Options::restless>},
    {"--seed", "NUMBER", "the random seed of --restless, and of the robot's first game of each level; 1 unless given",
     readNumber<&Options::seed, 0>},
    {"--help", "", "tells all this", turnOn<&Options::help>},
};

bool refuse(const std::string& why) {
    std::fprintf(stderr, "%s (--help tells the options)\n", why.c_str());
    return false;
}
}  // namespace

void Options::printHelp() {
    std::printf("Use: play [OPTION]...\n");
    for (const Option& option : kOptions) {
        std::string use = std::string(option.name) + " " + option.value;
        std::istringstream lines(option.help);
        for (std::string line; std::getline(lines, line); use.clear()) {
            std::printf("  %-21s %s\n", use.c_str(), line.c_str());
        }
    }
    std::printf("Languages: %s\nScreens: %s\nPages of the gallery: %s\n", ScreenStage::getLanguageNames().c_str(),
                ScreenList::getNames().c_str(), Gallery::getPageNames().c_str());
}

bool Options::read(int argc, char** argv) {
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        const auto* option = std::find_if(std::begin(kOptions), std::end(kOptions),
                                          [&](const Option& known) { return known.name == name; });
        if (option == std::end(kOptions)) return refuse("There is no option " + name);
        const bool hasValue = *option->value != '\0';
        if (hasValue && i + 1 == argc) return refuse(name + " needs " + option->value);
        const std::string value = hasValue ? argv[++i] : "";
        if (!option->read(value, *this)) return refuse(name + " can't be \"" + value + "\"");
    }
    if (help) return true;
    if (offscreen && steps.empty()) return refuse("--offscreen needs --run");
    if (limits && robotFrom == 0) return refuse("--limits needs --robot");
    if (restless > 0 && !page.empty() && !ScreenList::find(page)) {
        return refuse("--restless plays no page of the gallery");
    }
    if (level > 0 && page.empty()) page = "GameLayer";
    return true;
}
