#pragma once

#include <string>

#include "desktop/host/DesktopHost.h"
#include "engine/base/Geometry.h"
#include "framework/localisation/LMLanguageType.h"

// What the program is asked to do by the words behind its name.
struct Options {
    // False when one of them is wrong; the error names it in one line.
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
    double restless = 0;                            // seconds
    int seed = 1;
};
