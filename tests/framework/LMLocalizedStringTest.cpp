#include "framework/localisation/LMLocalizedString.h"

#include <thread>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/platform/Files.h"
#include "engine/platform/JavaBridge.h"
#include "framework/localisation/LMLocalizedFile.h"
#include "framework/values/LMString.h"
#include "tests/framework/Device.h"
#include "tests/support/TestFolder.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

extern "C" JNIEXPORT jstring JNICALL
Java_Lumaro2D_Localization_LMLocalizedString_jniGetLocalizedString(JNIEnv*, jclass, jstring key, jstring table);

namespace {
// The packaged assets of one test.
class Localisation : public testing::Test {
protected:
    Localisation() { Files::setAssetRoot(assets.getPath()); }
    ~Localisation() override {
        Files::setAssetRoot(ASSETS_FOLDER);
        LMLocalizedString::clearCache();
    }

    void writeTable(const std::string& name, const std::string& entries) {
        assets.write(name, "<plist version=\"1.0\"><dict>" + entries + "</dict></plist>");
    }

    static std::string find(const std::string& name) {
        return LMLocalizedFile::sharedInstance()->getLocalizedFile(name, true);
    }
    static std::string text(const std::string& key, const std::string& table = "") {
        return LMLocalizedString::sharedInstance()->getLocalizedString(key, table)->getString();
    }

    TestFolder assets;
    DeviceLanguage device{"fr"};
};
}  // namespace

TEST_F(Localisation, NamesTheVariantOfALanguage) {
    const std::pair<const char*, const char*> cases[] = {
        {"Text/UIGameText/UIGameText.plist", "Text/UIGameText/UIGameText-Fr.plist"},
        {"Config/a.plist.gz", "Config/a-Fr.plist.gz"},
        {"Images/b.pvr.ccz", "Images/b-Fr.pvr.ccz"},
        {"Images/b.ccz", "Images/b-Fr.ccz"},
        {"Images/b.pvr.zip", "Images/b.pvr-Fr.zip"},
        {"Fonts/Title", "Fonts/Title-Fr"},
        {"x.", "x-Fr."},
        {".gz", "-Fr.gz"},
        {"Data.old/file", "Data-Fr.old/file"},
        {"a-Fr.png", "a-Fr.png"},
        {"", "-Fr"},
    };
    for (const auto& [name, variant] : cases) {
        EXPECT_EQ(variant, LMLocalizedFile::sharedInstance()->getLocalizedFile(name, false));
    }
}

TEST_F(Localisation, TakesTheNearestVariantThatIsThere) {
    for (const char* name : {"a-Zh.png", "a-En.png", "b-Zht.png", "c-En.png", "d-Zh.png"}) assets.write(name, "");
    struct Case {
        LMLanguageType language;
        const char *name, *found;
    };
    const Case cases[] = {
        {TraditionalChinese, "a.png", "a-Zh.png"}, {SimpleChinese, "b.png", "b-Zht.png"},
        {TraditionalChinese, "c.png", "c-En.png"}, {Japanese, "a.png", "a-En.png"}, {Japanese, "d.png", "d.png"},
        {English, "a.png", "a-En.png"}, {English, "b.png", "b.png"}, {French, "none.png", "none.png"},
    };
    for (const Case& each : cases) {
        LMLanguageManager::sharedInstance()->setCurrentGameLanguage(each.language);
        EXPECT_EQ(each.found, find(each.name));
    }
}

TEST_F(Localisation, ATextIsThatOfTheCurrentLanguage) {
    EXPECT_EQ("", text("Play", "Text/Game.plist"));     // a missing table is looked for again
    writeTable("Text/Game-Fr.plist", "<key>Play</key><string>Jouer</string><key>Empty</key><string></string>"
                                     "<key>Number</key><integer>7</integer>");
    writeTable("Text/Game-En.plist", "<key>Play</key><string>Play</string>");
    writeTable(kLMLocalizedDefaultPlist, "<key>Play</key><string>default</string>");
    EXPECT_EQ("Jouer", text("Play", "Text/Game.plist"));
    EXPECT_EQ("7", text("Number", "Text/Game.plist"));
    EXPECT_EQ("default", text("Play"));
    for (const char* missing : {"", "Empty", "Stop"}) EXPECT_EQ("", text(missing, "Text/Game.plist"));

    LMLanguageManager::sharedInstance()->setCurrentGameLanguage(English);
    EXPECT_EQ("Play", text("Play", "Text/Game.plist"));
}

TEST_F(Localisation, ATextOutlivesItsTableForAFrame) {
    writeTable("Game.plist", "<key>Play</key><string>Play</string>");
    AutoreleasePool frame;
    const LMString* shown = LMLocalizedString::sharedInstance()->getLocalizedString("Play", "Game.plist");
    LMLocalizedString::clearCache();
    EXPECT_EQ("Play", shown->getString());
}

TEST_F(Localisation, TheHostAsksFromItsOwnThreadWhileTheLanguageChanges) {
    writeTable("Game.plist", "<key>Play</key><string>Grüße 🎮</string>");
    std::thread host([] {
        for (int i = 0; i < 200; ++i) {
            const jstring found = Java_Lumaro2D_Localization_LMLocalizedString_jniGetLocalizedString(
                JavaBridge::getEnv(), nullptr, JavaBridge::toJava("Play"), JavaBridge::toJava("Game.plist"));
            ASSERT_EQ("Grüße 🎮", JavaBridge::toText(found));
        }
    });
    for (int i = 0; i < 200; ++i) {
        LMLanguageManager::sharedInstance()->setCurrentGameLanguage(i % 2 ? German : Thai);
        EXPECT_EQ("Grüße 🎮", text("Play", "Game.plist"));
    }
    host.join();
}
