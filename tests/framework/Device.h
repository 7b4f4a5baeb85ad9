#pragma once

#include <chrono>
#include <initializer_list>
#include <thread>
#include <vector>

#include "engine/platform/DeviceInfo.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/LMResolutionManager.h"

// Runs frames while another thread works, until the condition holds; gives up after some seconds.
template <class Condition>
void runFramesUntil(Condition isSo) {
    for (int i = 0; i < 5000 && !isSo(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        engine::Director::step(0);
    }
}

// Simulates a device whose screen has this size in pixels. By default `supported` are the game's own resolutions.
inline void useScreen(const engine::Size& frame,
                      std::initializer_list<lumaro2d::LMResolutionType> supported = {104, 204}) {
    engine::Window::choose(engine::Window::Mode::NoGraphics, frame);
    engine::Window::create("test");
    engine::Vector<lumaro2d::LMResolution*> resolutions;
    for (auto type : supported) resolutions.add(lumaro2d::LMResolution::create(type));
    auto* manager = lumaro2d::LMResolutionManager::sharedInstance();
    manager->enableContinuousLayout(1, 7, false);
    manager->enableTestFrameSize({});
    manager->setSupportResolutions(resolutions);
}

// Sets the device's language while it exists. The game supports all its languages then, so it follows the device's.
class DeviceLanguage {
public:
    explicit DeviceLanguage(const char* code) { use(code); }
    ~DeviceLanguage() { use(""); }
    DeviceLanguage(const DeviceLanguage&) = delete;
    DeviceLanguage& operator=(const DeviceLanguage&) = delete;

private:
    static void use(const char* code) {
        engine::DeviceInfo::setLanguageCode(code);
        std::vector<lumaro2d::LMLanguageType> all;
        for (int language = 1; language <= static_cast<int>(lumaro2d::LMLanguageType::Hindi); ++language) {
            all.push_back(lumaro2d::LMLanguageType(language));
        }
        auto* manager = lumaro2d::LMLanguageManager::sharedInstance();
        manager->setSupportLanguage({});                    // forgets the current language
        manager->setSupportLanguage(all);
    }
};
