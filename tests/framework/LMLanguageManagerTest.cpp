#include "framework/localisation/LMLanguageManager.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/platform/DeviceInfo.h"
#include "engine/platform/JavaBridge.h"
#include "framework/localisation/LMLanguageFitNumber.h"
#include "framework/localisation/LMLanguageFitRect.h"
#include "framework/localisation/LMLanguageFitSize.h"
#include "framework/localisation/LMLanguageFitString.h"
#include "framework/localisation/LMLanguageFitVec2.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

TEST(LanguageManager, FollowsTheDeviceWhereTheGameCan) {
    struct Case {
        const char* device;
        bool traditional;
        LMLanguageType language;
    };
    const Case cases[] = {
        {"en", false, English}, {"th", false, Thai}, {"vi", false, Vietnamese}, {"in", false, Indonesian},
        {"hi", false, Hindi}, {"xx", false, English}, {"zh", false, SimpleChinese}, {"zh", true, TraditionalChinese},
        {"fr", false, French}, {"ja", false, Japanese}, {"bg", false, Bulgarian},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.device);
        const DeviceLanguage device(each.device);
        JavaBridge::provide("Lumaro2D/Utility/LMDeviceHelper", "isChineseTraditionalSystem",
                            [&] { return each.traditional; });
        EXPECT_EQ(each.language, LMLanguageManager::currentGameLanguage());
        JavaBridge::clear();
    }
    const DeviceLanguage device("fr");
    LMLanguageManager::sharedInstance()->setSupportLanguage({Russian, Thai});
    EXPECT_EQ(English, LMLanguageManager::currentGameLanguage());
    EXPECT_EQ(English, LMLanguageManager::getLanguageFromEngineLanguage(19));
    EXPECT_EQ(English, LMLanguageManager::getLanguageFromMissedCode(nullptr));
    EXPECT_EQ(English, LMLanguageManager::getLanguageFromMissedCode("t"));
}

TEST(LanguageManager, SpeaksOnlySupportedLanguages) {
    const DeviceLanguage device("fr");
    auto* manager = LMLanguageManager::sharedInstance();
    manager->setSupportLanguage({English, Russian, French});
    manager->addSupportLanguage(Russian);
    EXPECT_EQ(3u, manager->getAllSupportLanguage().size());

    std::string line;
    Log::setSink([&](const std::string& text) { line = text; });
    manager->setCurrentGameLanguage(Russian);
    EXPECT_EQ("", line);
    manager->setCurrentGameLanguage(Arabic);
    Log::setSink(nullptr);
    EXPECT_EQ("Warning: setCurrentGameLanguage failed! Unsupport language! Add to support list first!!!!", line);
    EXPECT_EQ(Russian, manager->getCurrentGameLanguage());

    manager->setSupportLanguage({English, French});     // Russian, the current one, is gone
    EXPECT_EQ(French, manager->getCurrentGameLanguage());
}

TEST(LanguageManager, NamesLanguages) {
    EXPECT_EQ("Zht", LMLanguageManager::getLanguageCode(TraditionalChinese));
    EXPECT_EQ("Hi", LMLanguageManager::getLanguageCode(Hindi));
    EXPECT_EQ("Hindi", LMLanguageManager::getLanguageName(Hindi));
    for (int unknown : {-1, 0, 25}) {
        EXPECT_EQ("", LMLanguageManager::getLanguageCode(LMLanguageType(unknown)));
        EXPECT_EQ("Other", LMLanguageManager::getLanguageName(LMLanguageType(unknown)));
    }
}

TEST(LanguageFit, ReadsTheValueOfTheCurrentLanguageElseTheEnglishOne) {
    for (const auto& [code, number] : {std::pair("fr", 36), {"ja", 30}, {"ko", 40}, {"en", 40}}) {
        SCOPED_TRACE(code);
        const DeviceLanguage device(code);
        auto* value = LMLanguageFitNumber::create(40, English);
        value->setNumber(36.0f, French);
        value->setNumber(30, Japanese);
        EXPECT_EQ(number, value->intValue());
    }
    const DeviceLanguage device("fr");
    auto* value = LMLanguageFitNumber::create(36, French);
    LMLanguageManager::sharedInstance()->setCurrentGameLanguage(English);
    EXPECT_EQ(36, value->intValue());                   // the value that it got while the game spoke French
}

TEST(LanguageFit, TheWholeFamilyChoosesAlike) {
    const DeviceLanguage device("fr");
    EXPECT_EQ(0, LMLanguageFitNumber::create()->floatValue());
    EXPECT_EQ(nullptr, LMLanguageFitString::create()->getString());
    EXPECT_EQ(Vec2(), LMLanguageFitVec2::create(3, 4, Thai)->getPoint());
    EXPECT_EQ(Rect(), LMLanguageFitRect::create()->getRect());

    auto* text = LMLanguageFitString::create("lives", English);
    EXPECT_EQ("lives", text->getString()->getString());
    text->setString("vies", French);
    text->setString("hearts", English);
    EXPECT_EQ("vies", text->getString()->getString());
    EXPECT_EQ(Vec2(1, 2), LMLanguageFitVec2::create(1, 2, French)->getVec2());
    EXPECT_EQ((Size{5, 6}), LMLanguageFitSize::create({5, 6}, English)->getSize());
}
