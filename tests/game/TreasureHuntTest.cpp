#include <algorithm>
#include <functional>
#include <vector>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainScene.h"
#include "engine/base/Clock.h"
#include "engine/scene/FadeTransition.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "events/treasure/screen/MagicHatRankAlert.h"
#include "events/treasure/screen/TCBoxRewardLayer.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "framework/archive/LMCoder.h"
#include "rooms/screen/BuildMainLayer.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPProductCfg.h"
#include "store/iap/IAPTransaction.h"
#include "tests/game/EventTest.h"
#include "tests/game/Player.h"

using namespace engine;

namespace {
// A player who has passed every level, and now plays the treasure challenge.
class TreasureHuntTest : public EventTest {
protected:
    static TreasureChallenge* hunt() { return Player::data()->getTreasureChallenge(); }
    static TreasureChallengeLayer* room() { return find<TreasureChallengeLayer>(); }

    // Enters the treasure room, through the start button and the door.
    void beginHunt() {
        begin(kGameTotalLevelNum + 1, false);
        Player::claimDailyBonus();
        enter(MainScene::mainRoom(kSourceStart, nullptr));
        expectFree("before the hunt");
        pressMainButton(kButtonStart);
        wait(1);
        ASSERT_TRUE(room());
        pressBack();                                            // does nothing before the door is open
        tap(findButton("Enter"));
        wait(2);
        expectFree("behind the door");
    }

    // Loads the record of a player who has just joined, as if from its file.
    static void reopen() {
        lumaro2d::LMCoder* coder = lumaro2d::LMCoder::create();
        coder->encodeBoolForKey(true, TreasureChallenge::kCoderKeyIsOpen);
        coder->encodeDoubleForKey(Clock::now() + 600, TreasureChallenge::kCoderKeyEndDate);
        hunt()->initWithCoder(coder);
    }

    static void winLevels(int count) {
        for (int i = 0; i < count; ++i) {
            GameData* level = Player::startTreasureLevel();
            ASSERT_TRUE(level);
            Player::move(level);
            Player::win(level);
        }
    }

    static int getJewels(int box) {
        int jewels = 0;
        for (const Reward* reward : DataConfig::shareInstance()->getTreasureChallengeCfg()->getBoxCfg(box)->getRewards()) {
            if (reward->getID() == kRewardJewels) jewels += reward->getNum();
        }
        return jewels;
    }

    // Opens boxes until nothing moves any more. Returns the rewards that the boxes have shown, without medals.
    static RewardCounts collect() {
        RewardCounts shown;
        while (!isFree()) {
            const RefPtr<TCBoxRewardLayer> box(find<TCBoxRewardLayer>());
            if (!box) {
                wait(0.3);
                continue;
            }
            for (const Reward* reward : box->getRewards()) {
                if (reward->getID() != kRewardMedal) shown[reward->getID()] += reward->getNum();
            }
            while (box->getParent()) tapMiddle();
        }
        wait(1);
        return shown;
    }
};

TEST_F(TreasureHuntTest, BoxAfterBoxTheHatGrows) {
    play([&] {
        beginHunt();
        for (int visit = 0; visit < 30 && !hunt()->isMaxCupLevelDisplay(); ++visit) {
            winLevels(10);
            const RewardCounts before = count();
            enter(MainScene::treasureRoom(kSourceWonLevel, false));
            const RewardCounts shown = collect();
            EXPECT_EQ(getGain(before), shown) << "visit " << visit;
            expectFree("visit " + std::to_string(visit));
            EXPECT_EQ(hunt()->getKeyNumDisplay(), hunt()->getKeyNum());
            EXPECT_EQ(hunt()->getMedalCupItemNumDisplay(), hunt()->getMedalNum());
            EXPECT_FALSE(hunt()->isBoxFinished());
            pressMainButton(kButtonMagicHat);
            wait(5);
            EXPECT_TRUE(find<MagicHatRankAlert>());
            EXPECT_TRUE(hunt()->isDisplaySyned());
            pressBack();
            expectFree("after the hat");
        }
        EXPECT_TRUE(hunt()->isMaxCupLevelDisplay());

        Clock::advance(kDay);                                   // dialogs that open once a day come again
        winLevels(5);
        enter(MainScene::treasureRoom(kSourceWonLevel, false));
        for (int i = 0; i < 60 && !find<DailyBonusAlert>(); ++i) goOn();
        EXPECT_TRUE(find<DailyBonusAlert>());
        expectFree("on the next day");
    });
}

// The box is already full, so no key has to fly to it first. It opens while the room is still moving, but after what
// the player has bought.
TEST_F(TreasureHuntTest, OpensTheFullBoxBehindTheDoor) {
    play([&] {
        begin(kGameTotalLevelNum + 1, false);
        reopen();
        hunt()->rewardKey(hunt()->getBoxData()->getKeyNum());
        hunt()->synBoxPercent();
        enter(MainScene::treasureRoom(kSourceButton, true));
        wait(1);
        tap(findButton("Enter"));
        IAPCallback::purchaseCompleted(IAPTransaction::create("order", kIAPProductFirstJewels));
        EXPECT_TRUE(waitFor<BuyResultAlert>(10));
        wait(3);
        EXPECT_FALSE(find<TCBoxRewardLayer>());
        pressBack();
        for (int i = 0; i < 50 && !find<TCBoxRewardLayer>(); ++i) wait(0.1);
        for (int i = 0; i < 30 && !isFree(); ++i) goOn();
        EXPECT_FALSE(hunt()->isBoxFinished());
        expectFree("after the box");
    });
}

// Whatever the player does when the time runs out, everything that was won is paid exactly once, and the game leads
// back to the story's rooms.
TEST_F(TreasureHuntTest, EndsWhileItIsOpen) {
    const std::vector<std::pair<const char*, std::function<void()>>> moments = {
        {"on the way in", [] {}},
        {"while keys fly", [] { wait(1); }},
        {"while a box opens", [] { wait(4); }},
        {"at rest", [] { collect(); }},
        {"before the hat", [] {
             collect();
             pressMainButton(kButtonMagicHat);
             wait(3);
         }},
        {"before a level", [] {
             collect();
             pressMainButton(kButtonStart);
             wait(1);
         }},
    };
    play([&] {
        beginHunt();
        for (const auto& [when, reach] : moments) {
            reopen();
            winLevels(11);                                      // opens two boxes and makes the hat grow
            const RewardCounts before = count();
            enter(MainScene::treasureRoom(kSourceWonLevel, false));
            reach();
            Clock::advance(hunt()->getLeftTime() + 1);
            for (int i = 0; i < 100 && !find<BuildMainLayer>(); ++i) {
                if (room() && isFree()) pressMainButton(kButtonStart);
                else goOn();
            }
            wait(1);
            const int boxes = getJewels(1) + getJewels(2), cup = hunt()->getCurrentCupCfg()->getRewardJewels();
            EXPECT_EQ(getGain(before).at(kRewardJewels), boxes + cup) << when;
            EXPECT_FALSE(hunt()->isOpen()) << when;
            expectFree(when);
        }
    });
}

TEST_F(TreasureHuntTest, CountsDownToANewEnd) {
    play([&] {
        beginHunt();
        EXPECT_FALSE(canRead("Finished"));
        host->settings.remoteConfig = notes.write("ended.json", R"({"tc_end_date": "1.3,2023-11-14"})");
        FirebaseConfig::updateConfig();
        wait(2);
        EXPECT_TRUE(canRead("Finished"));
    });
}

// The medals of the last box are still flying when the dialog of the hat opens. They must not open it again.
TEST_F(TreasureHuntTest, HandsOutOneCupAfterTheLastBox) {
    play([&] {
        beginHunt();
        reopen();
        winLevels(hunt()->getBoxData()->getKeyNum());
        enter(MainScene::treasureRoom(kSourceWonLevel, false));
        wait(1);
        Clock::advance(hunt()->getLeftTime() + 1);
        for (int i = 0; i < 60 && !find<MagicHatRankAlert>(); ++i) {
            if (find<TCBoxRewardLayer>()) tapMiddle();
            else wait(0.3);
        }
        wait(3);
        const auto& shown = room()->getChildren();
        EXPECT_EQ(std::count_if(shown.begin(), shown.end(), [](Node* child) { return dynamic_cast<MagicHatRankAlert*>(child); }), 1);
    });
}

// If a box opened while the room fades out, its rewards would be paid unseen and stay missing on the counters.
TEST_F(TreasureHuntTest, OpensNoBoxWhileTheRoomFadesOut) {
    play([&] {
        beginHunt();
        reopen();
        hunt()->rewardKey(hunt()->getBoxData()->getKeyNum());
        TreasureChallengeLayer* left = room();
        Director::setScene(FadeTransition::create(0.5f, MainScene::mainRoom(kSourceStart, nullptr)));
        wait(0.1);
        left->openTreasureBox(false);                           // the last key arrives only now
        wait(2);
        EXPECT_TRUE(hunt()->isBoxFinished());
        expectFree("in the next room");
    });
}
}  // namespace
