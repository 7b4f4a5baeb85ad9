#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "app/startup/AppDelegate.h"
#include "desktop/Steps.h"
#include "desktop/gallery/Gallery.h"
#include "desktop/host/DesktopHost.h"
#include "desktop/restless/RestlessRun.h"
#include "desktop/robot/RobotRun.h"
#include "desktop/screens/ScreenList.h"
#include "desktop/screens/ScreenStage.h"
#include "engine/base/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {
constexpr const char* kUse =
    "Use: play [--offscreen] [--size WIDTHxHEIGHT] [--run STEPS] [--page NAME] [--purchases END] [--config FILE]\n"
    "            [--language NAME] [--level NUMBER]\n"
    "     play --robot LEVELS [--seeds COUNT] [--needs]\n"
    "     play --restless SECONDS [--seed NUMBER] [--page NAME] [--level NUMBER]\n"
    "  --offscreen  draws without a window, as fast as it can, until the steps are done\n"
    "  --size       of the window, in pixels; at first 1280x720\n"
    "  --run        a file of steps: wait SECONDS, tap X Y, drag X Y X Y SECONDS, back, type TEXT, shot FILE.png,\n"
    "               play LEVEL FOLDER: on like a newcomer until that level is open, with a picture of all he meets\n"
    "  --purchases  how they end: succeed (at first), refused or pending\n"
    "  --config     the values of remote configuration, a JSON object: {\"rate_start_level\": 5}\n"
    "  --language   of that page or level: English, German, SimpleChinese, …\n"
    "  --level      the player's next one on that page; without a page it begins at once\n"
    "  --robot      plays levels by itself, \"12\" or \"1-740\", and says where the game stood still\n"
    "  --needs      the moves that each of its levels needed, for content/levels/moves.txt\n"
    "  --restless   lets somebody who can't sit still play everything for so long, and says what went wrong\n"
    "  --seed       decides what that player does\n"
    "  --page       instead of the game one of its screens, or a page of the gallery: ";

struct Options {
    bool offscreen = false;
    Size size{1280, 720};
    std::string steps, page;
    DesktopHost::Settings host;
    int level = 0;
    int robotFrom = 0, robotTo = 0, seeds = 1;
    bool needs = false;
    double restless = 0;                            // seconds
    int seed = 1;
    lumaro2d::LMLanguageType language = lumaro2d::LMLanguageType::None;
};

int run(const Options& options) {
    if (options.page.empty()) return AppDelegate().run();
    if (ScreenList::find(options.page)) return ScreenStage(options.page, options.language, options.level).run();
    return Gallery(options.page).run();
}

bool readSize(const char* text, Size& size) {
    return std::sscanf(text, "%fx%f", &size.width, &size.height) == 2 && size.width >= 1 && size.height >= 1;
}

bool readPurchases(const std::string& name, DesktopHost::Purchases& purchases) {
    using enum DesktopHost::Purchases;
    for (const auto& [known, end] : {std::pair{"succeed", Succeed}, {"refused", Refused}, {"pending", Pending}}) {
        if (name != known) continue;
        purchases = end;
        return true;
    }
    return false;
}

bool readOptions(int argc, char** argv, Options& options) {
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        if (name == "--offscreen" || name == "--needs") {
            (name == "--needs" ? options.needs : options.offscreen) = true;
            continue;
        }
        const char* value = ++i < argc ? argv[i] : nullptr;
        if (!value) return false;
        if (name == "--size" && readSize(value, options.size)) continue;
        if (name == "--purchases" && readPurchases(value, options.host.purchases)) continue;
        if (name == "--run") options.steps = value;
        else if (name == "--page") options.page = value;
        else if (name == "--language") options.language = ScreenStage::findLanguage(value);
        else if (name == "--level") options.level = std::atoi(value);
        else if (name == "--seeds") options.seeds = std::atoi(value);
        else if (name == "--restless") options.restless = std::atof(value);
        else if (name == "--seed") options.seed = std::atoi(value);
        else if (name == "--robot" && RobotRun::readLevels(value, options.robotFrom, options.robotTo)) continue;
        else if (name == "--config") options.host.remoteConfig = std::filesystem::absolute(value);
        else return false;
    }
    if (options.level > 0 && options.page.empty()) options.page = "GameLayer";
    return !options.offscreen || !options.steps.empty();
}
}  // namespace

int main(int argc, char** argv) {
    Options options;
    const bool canRead = readOptions(argc, argv, options);
    if (!canRead || (!ScreenList::find(options.page) && !Gallery::hasPage(options.page))) {
        std::fprintf(stderr, "%s%s, %s\n", kUse, Gallery::getPageNames().c_str(), ScreenList::getNames().c_str());
        return 2;
    }
    Files::setAssetRoot(ASSETS_FOLDER);
    if (options.robotFrom > 0) {
        return RobotRun::play(options.robotFrom, options.robotTo, std::max(options.seeds, 1), options.needs);
    }
    if (options.restless > 0) return RestlessRun::play(options.restless, options.seed, options.page, options.level);
    Window::choose(options.offscreen ? Window::Mode::Offscreen : Window::Mode::Screen, options.size);
    if (options.offscreen) Clock::freeze(Clock::now());     // from here on time passes with the frames

    Steps steps;
    if (!options.steps.empty()) {
        if (!steps.read(options.steps)) return 2;
        steps.play([&] { if (options.offscreen) Director::end(); });
    }

    DesktopHost host;
    host.settings = options.host;

    const int result = run(options);
    return steps.hasFailed() ? 1 : result;
}
