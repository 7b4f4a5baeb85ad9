#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ToolkitPages.h"
#include "engine/base/Clock.h"
#include "engine/scene/ColorLayer.h"
#include "engine/text/Label.h"
#include "framework/localisation/LMLanguageManager.h"
#include "ui/labels/TreasureCountdown.h"

using namespace engine;
using namespace lumaro2d;

// A line for each of some languages, from a few seconds to some days. The boxes show the width that they may take.
void showCountdowns(Node* page) {
    using enum LMLanguageType;
    constexpr double kTimes[] = {0, 5, 4000, 86410, 3 * 86400 + 10, 100000};
    constexpr float kWidth = 110, kHeight = 34;
    LMLanguageManager* manager = LMLanguageManager::sharedInstance();
    manager->setSupportLanguage({English, German, Russian, SimpleChinese, Korean, Thai, Vietnamese});
    Vec2 place;
    place.y = 400;
    for (const LMLanguageType language : manager->getAllSupportLanguage()) {
        manager->setCurrentGameLanguage(language);
        place.x = 75;
        for (const double seconds : kTimes) {
            auto* box = ColorLayer::create({0, 0, 0, 70}, {kWidth, kHeight});
            box->setPosition(place - Vec2(kWidth, kHeight) / 2.0f);
            page->addChild(box);
            auto* countdown = TreasureCountdown::create(Clock::now() + seconds, 24, kWidth, [](Label* label) {
                label->setOutline({90, 40, 10, 255}, 2);
            });
            countdown->setAnchor({0.5f, 0.5f});
            countdown->setPosition(place);
            countdown->startUpdateTime();
            page->addChild(countdown);
            place.x += 130;
        }
        place.y -= 52;
    }
    manager->setCurrentGameLanguage(English);
}
