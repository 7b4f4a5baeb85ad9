#pragma once

#include <string>

#include "desktop/host/DesktopHost.h"
#include "engine/base/Geometry.h"
#include "framework/localisation/LMLanguageType.h"

// The options that the program was started with.
struct Options {
    // False when an option is unknown or wrong; one line on stderr names it.
    bool read(int argc, char** argv);
    static void printHelp();

    bool help = false;
    bool offscreen = false;
    engine::Size size{1280, 720};
    std::string steps, page;
    DesktopHost::Settings host;
    int level = 0;
    lumaro2d::LMLanguageType language = lumaro2d::LMLanguageType::None;
    int robotFrom = 0, robotTo = 0, seeds = 1;
    bool limits = false;
    double restless = 0;                            // seconds for the restless player; 0: he doesn't play
    int seed = 1;
};
