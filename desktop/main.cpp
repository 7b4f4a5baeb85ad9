#include <cerrno>
#include <cstdio>
#include <string>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "app/startup/AppDelegate.h"
#include "desktop/Options.h"
#include "desktop/Steps.h"
#include "desktop/gallery/Gallery.h"
#include "desktop/host/DesktopHost.h"
#include "desktop/restless/RestlessRun.h"
#include "desktop/robot/LevelTrials.h"
#include "desktop/robot/RobotRun.h"
#include "desktop/screens/ScreenList.h"
#include "desktop/screens/ScreenStage.h"
#include "engine/base/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"

using namespace engine;

static int playGame() {
    const std::string files = Files::getWritableFolder();
    // Two games at once would overwrite each other's progress. The system releases the lock when the process ends, even
    // after a crash.
    const int folder = open(files.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder >= 0 && flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        std::fprintf(stderr, "The game already runs, with the progress in %s\n", files.c_str());
        return 1;
    }
    if (access(files.c_str(), W_OK) != 0) {
        std::fprintf(stderr, "No progress will be kept, %s can't be written\n", files.c_str());
    }
    return AppDelegate().run();
}

static int run(const Options& options) {
    if (options.page.empty()) return playGame();
    if (ScreenList::find(options.page)) return ScreenStage(options.page, options.language, options.level).run();
    return Gallery(options.page).run();
}

int main(int argc, char** argv) {
    Options options;
    if (!options.read(argc, argv)) return 2;
    if (options.help) {
        Options::printHelp();
        return 0;
    }
    Files::setAssetRoot(ASSETS_FOLDER);
    if (options.limits) {
        LevelTrials(CONTENT_FOLDER "/levels").run(options.robotFrom, options.robotTo, options.seed);
        return 0;
    }
    if (options.robotFrom > 0) return RobotRun::play(options.robotFrom, options.robotTo, options.seed, options.seeds);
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
