#include "dialogs/SettingsAlert.h"

#include "engine/text/TextInterface.h"
#include "services/save/AppSettings.h"
#include "services/save/ProfileData.h"
#include "tests/dialogs/SystemDialogs.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

namespace {

// Opens the settings. The functions tap buttons by their position.
class SettingsTest : public SystemDialogs {
protected:
    SettingsTest() {
        LMLanguageManager::sharedInstance()->setSupportLanguage({English, German, French});
        show(SettingsAlert::create());
    }

    void tapLanguage() { tapAt(-370, -154); }
    void tapAvatar() { tapAt(-522, 302); }
    void tapSound() { tapAt(0, 86); }

    // Whether a visible text has exactly these words.
    bool shows(const std::string& words) const {
        bool found = false;
        NodeUtil::TraversalNode(scene, [&](Node* node) {
            const auto* text = dynamic_cast<TextInterface*>(node);
            found = found || (text && node->isVisibleInTree() && text->getString() == words);
        });
        return found;
    }

    // Saves, and starts the game again from its files.
    static void restart() {
        DataManager::saveDataManager();
        DataManager::reset();
    }
};

TEST_F(SettingsTest, AnotherLanguageRenewsTheDialogBehind) {
    tapLanguage();
    tapAt(0, 256);                                  // the second language
    EXPECT_TRUE(shows("Sprache"));
    pressBack();
    EXPECT_TRUE(shows("Einstellungen"));
    EXPECT_FALSE(shows("Settings"));

    tapSound();                                     // the dialog's buttons are new, and work
    EXPECT_FALSE(DataManager::sharedAppSettings()->getIsEffectSoundOn());
    restart();
    EXPECT_EQ(DataManager::sharedAppSettings()->getLanguageSetting(), German);
    EXPECT_FALSE(DataManager::sharedAppSettings()->getIsEffectSoundOn());
}

TEST_F(SettingsTest, TypingANameClosesNothing) {
    tapAt(0, 302);
    for (int i = 0; i < 8; ++i) {
        InputQueue::key(KeyCode::Backspace, true);
        InputQueue::key(KeyCode::Backspace, false);
    }
    InputQueue::text("Mia\xF0\x9F\x98\x80");
    play(0.1f);
    tapAt(1100, 0);
    EXPECT_EQ(user()->getProfileData()->getUserName(), "Mia");
    ASSERT_EQ(scene->getChildrenCount(), 1);
    tapAt(1100, 0);
    EXPECT_EQ(scene->getChildrenCount(), 0);
    restart();
    EXPECT_EQ(user()->getProfileData()->getUserName(), "Mia");
}

TEST_F(SettingsTest, AHeadCountsAtOnceAndIsNoLongerNew) {
    ProfileData* profile = user()->getProfileData();
    profile->unlockHead(8);
    tapAvatar();
    tapAt(603, -66);                                // a head that was won
    tapAt(368, -66);                                // the head beside it, still locked
    EXPECT_EQ(profile->getHeadType(), 8);
    EXPECT_FALSE(profile->needHinted());
    pressBack();
    EXPECT_TRUE(shows("Settings"));
    DataManager::reset();
    EXPECT_EQ(user()->getProfileData()->getHeadType(), 8);
}

}  // namespace
