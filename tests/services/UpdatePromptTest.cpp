#include "services/save/UpdateData.h"

#include "services/analytics/FirebaseConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/UserData.h"
#include "tests/services/SaveTest.h"

using namespace engine;

class UpdatePromptTest : public SaveTest {
protected:
    UpdatePromptTest() {
        JavaBridge::provide("Analysis/Firebase/FirebaseConfig", "getStringForKey",
                            [this](std::string key) { return key == "latest_client_version" ? latest : ""; });
        announce("");
        DataManager::currentUser()->setUnlockLevel(50);
        DataManager::saveDataManager();
    }
    ~UpdatePromptTest() override { announce(""); }

    void announce(const std::string& newest) {
        latest = newest;
        FirebaseConfig::callbackUpdateCompleted(true);
    }

    void startWith(const std::string& running) {
        version = running;
        restart();
        DataManager::sharedInstance();
    }

    static UpdateData* update() { return DataManager::currentUser()->getUpdateData(); }

    std::string latest;
};

TEST_F(UpdatePromptTest, OnlyNewFeaturesCountWhereAsked) {
    const struct {
        const char* latest;
        bool any, feature;
    } cases[] = {{"1.4.0", true, true}, {"1.3.5", true, false}, {"1.3.0", false, false}, {"0.9", false, false},
                 {"2.0", true, true},   {"", false, false}};
    for (const auto& c : cases) {
        announce(c.latest);
        EXPECT_EQ(FirebaseConfig::isNewVersionAvailable(false), c.any) << c.latest;
        EXPECT_EQ(FirebaseConfig::isNewVersionAvailable(true), c.feature) << c.latest;
    }
}

TEST_F(UpdatePromptTest, ThePromptComesOnceForEachVersion) {
    EXPECT_FALSE(update()->checkDisplayAutoPopupUpdateAlert());
    for (const char* newest : {"1.4.0", "2.1.0"}) {
        announce(newest);
        EXPECT_TRUE(update()->checkDisplayAutoPopupUpdateAlert());
        update()->didDisplayUpdateAlert();
        EXPECT_FALSE(update()->checkDisplayAutoPopupUpdateAlert());
    }
    update()->save();
    restart();
    EXPECT_FALSE(update()->checkDisplayAutoPopupUpdateAlert());

    DataManager::currentUser()->setUnlockLevel(741);        // all levels are won: the prompt comes once in every run
    EXPECT_TRUE(update()->checkDisplayAutoPopupUpdateAlert());
    update()->didDisplayUpdateAlert();
    EXPECT_FALSE(update()->checkDisplayAutoPopupUpdateAlert());
}

TEST_F(UpdatePromptTest, TheButtonsDotGoesWhenItIsPressed) {
    announce("1.4.0");
    EXPECT_TRUE(update()->checkDisplayMainItem());
    EXPECT_TRUE(update()->checkDisplayMainItemReminder());
    update()->didPressMainItem();
    EXPECT_FALSE(update()->checkDisplayMainItemReminder());
    announce("1.5.0");
    EXPECT_TRUE(update()->checkDisplayMainItemReminder());
}

TEST_F(UpdatePromptTest, AnUpdateIsRewardedOnce) {
    startWith("1.3.1");
    EXPECT_FALSE(update()->checkDisplayRewardAlert());
    startWith("");                                          // the host doesn't know the version
    startWith("1.4.0");
    EXPECT_TRUE(update()->checkDisplayRewardAlert());
    restart();                                              // closed before the reward was taken
    EXPECT_TRUE(update()->checkDisplayRewardAlert());
    update()->didCollectUpdateRewared();
    update()->save();
    startWith("1.4.2");
    EXPECT_FALSE(update()->checkDisplayRewardAlert());
    startWith("2.0.0");
    EXPECT_TRUE(update()->checkDisplayRewardAlert());
}

TEST_F(UpdatePromptTest, NothingHappensBelowLevelFifty) {
    DataManager::currentUser()->setUnlockLevel(49);
    DataManager::saveUserData();
    startWith("1.4.0");
    announce("2.0.0");
    EXPECT_FALSE(update()->checkDisplayRewardAlert());
    EXPECT_FALSE(update()->checkDisplayAutoPopupUpdateAlert());
    EXPECT_FALSE(update()->checkDisplayMainItem());
    EXPECT_FALSE(update()->checkDisplayMainItemReminder());
}
