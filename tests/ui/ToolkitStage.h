#pragma once

#include <string>

#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "tests/engine/Stage.h"
#include "tests/framework/Device.h"

// A running scene on a phone, in English.
class ToolkitStage : public Stage {
protected:
    ToolkitStage() { useScreen({1920, 1080}); }

    static void useLanguage(lumaro2d::LMLanguageType type) {
        lumaro2d::LMLanguageManager::sharedInstance()->setCurrentGameLanguage(type);
    }

private:
    DeviceLanguage language{"en"};
};

inline void PrintTo(const engine::Color3& color, std::ostream* out) {
    *out << "(" << +color.r << ", " << +color.g << ", " << +color.b << ")";
}
