#include <sstream>
#include <string>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainScene.h"
#include "app/mainscreen/MainTaskController.h"
#include "app/rooms/RoomSelectAlert.h"
#include "app/startup/AppDelegate.h"
#include "dialogs/ExitAlert.h"
#include "dialogs/SettingsAlert.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/InputQueue.h"
#include "engine/scene/Director.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/TreasureChallengeAlert.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "framework/archive/LMCoder.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "level/scene/GuideLayer.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/story/ScenarioCfg.h"
#include "rooms/story/ScenarioData.h"
#include "screw/screen/CatClimberLayer.h"
#include "services/ads/AdManager.h"
#include "services/analytics/TAEventPay.h"
#include "services/config/GameConstants.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/save/rewards/Reward.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {

// Goes from one main screen to another, as a player does.
class MainScreensTest : public GameTest {
protected:
    MainScreensTest() : GameTest(5 / 64.0, 0.3) {}

    void startGame() {
        start();
        waitForServices();
    }

    static void open(Scene* scene) {
        Director::setScene(scene);
        wait(1);
    }

    // Closes all dialogs that the screen opens by itself.
    static void closePopUps() {
        for (int i = 0; i < 100; ++i) {
            wait(0.5);
            if (!find<MainLayerBase>()) continue;
            if (find<LMAlertBase>()) pressBack();
            else if (find<MainLayerBase>()->getTaskController()->isCompletedAllTasks()) return wait(1);   // the buttons return
            else tapMiddle();
        }
        FAIL() << "the main screen is never free";
    }

    static void press(MainButtonTag tag) {
        const MainButtonLayer* buttons = find<MainLayerBase>()->getMainButtonLayer();
        tap(buttons->getMainButtonMenu()->toWorld(buttons->getButtonsPos(tag)));
        wait(1.5);
    }

    // Furnishes every room, and marks all levels as won.
    static void finishStory() {
        Player::data()->setUnlockLevel(kGameTotalLevelNum + 1);
        Player::data()->addReward(Reward::create(kRewardCoins, 300000), 1, false);
        while (Player::furnish() > 0) {}
        Player::data()->getScenarioData()->setScenarioPlayed(ScenarioID(100));
        for (int id = 1; id <= kGameTotalRoomNum; ++id) {
            RoomData* room = Player::data()->getStoryData()->getRoomData(id);
            while (room->currentBonusSlotCanClaim()) room->claimCurrentBonus();
        }
        DataManager::saveDataManager();
    }

    void playAtRandom(int steps) {
        constexpr IAPProductID kProducts[] = {kIAPProductFirstJewels, kIAPProductFirstPack};
        const Size window = Director::getWindowSize();
        for (int i = 0; i < steps; ++i) {
            const int action = Random::between(0, 9);
            if (action == 0) {
                IAPProduct* product = IAPManager::sharedInstance()->getProduct(kProducts[Random::between(0, 1)]);
                IAPManager::sharedInstance()->purchaseProduct(product, TAEventPay::create(product, kTAPayUnknown));
                wait(Random::between(0, 3) * 0.5);
            } else if (action < 3) {
                pressBack();
            } else {
                tap(Vec2(window.width, window.height) * Vec2(Random::between(0, 100), Random::between(0, 100)) / 100.0f);
            }
            countDeliveries();
        }
    }

    void countDeliveries() {
        const std::string kDelivery = "Analysis/ThinkingAnalytics/TAManager.pay ";
        for (const std::string& call : host->takeCalls()) delivered += call.starts_with(kDelivery);
    }

    // The player's progress as text: level, coins, jewels, and the room with its furniture.
    static std::string describeProgress() {
        StoryData* story = Player::data()->getStoryData();
        std::string text = "level " + std::to_string(Player::data()->getUnlockLevel()) + ", " +
                           std::to_string(Player::coins()) + " coins, " + std::to_string(Player::jewels()) +
                           " jewels, room " + std::to_string(story->getCurrentRoomData()->getID()) + ":";
        for (const auto& [id, slot] : story->getCurrentRoomData()->getAllSlots()) {
            if (slot->isActive()) text += " " + std::to_string(id) + "/" + std::to_string(slot->getSelectSkinID());
        }
        return text;
    }

    int paid = 0, delivered = 0;                    // numbers of orders
};

TEST_F(MainScreensTest, LeadToEachOther) {
    play([&] {
        startGame();
        finishStory();
        open(MainScene::mainRoom(kSourceStart, nullptr));
        closePopUps();
        // Both buttons lead to treasures after the last level.
        for (const MainButtonTag button : {kButtonStart, kButtonTreasure}) {
            press(button);
            ASSERT_TRUE(find<TreasureChallengeLayer>()) << button;
            tap({Director::getWindowSize().width / 2, 55});                     // taps the door, if there is one
            wait(3);
            closePopUps();
            press(kButtonExitTreasure);
            ASSERT_TRUE(find<BuildMainLayer>());
            closePopUps();
        }
        open(MainScene::catClimber(kSourceButton));
        closePopUps();
        press(kButtonExitTreasure);
        EXPECT_TRUE(find<BuildMainLayer>());
    });
}

// While one room fades into the next one, both get the event of a paid order. The next one must show it.
TEST_F(MainScreensTest, AnOrderThatArrivesOnTheWayIsShownInTheNext) {
    play([&] {
        startGame();
        finishStory();
        open(MainScene::mainRoom(kSourceStart, nullptr));
        closePopUps();
        for (const double early : {1.1, 0.7, 0.4}) {
            IAPProduct* product = IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels);
            const int before = Player::jewels();
            IAPManager::sharedInstance()->purchaseProduct(product, TAEventPay::create(product, kTAPayUnknown));
            wait(early);
            Director::setScene(FadeTransition::create(0.5f, MainScene::mainRoom(kSourceButton, nullptr)));
            bool isShown = false;
            for (int i = 0; i < 60 && !isShown; ++i) {
                wait(0.1);
                isShown = find<MainLayerBase>() && find<BuyResultAlert>();
            }
            EXPECT_TRUE(isShown) << early;
            EXPECT_GT(Player::jewels(), before) << early;
            closePopUps();
            press(kButtonChooseRoom);
            EXPECT_TRUE(find<RoomSelectAlert>()) << early;
            pressBack();
            wait(1);
        }
    });
}

// A dialog that opens just when the player leaves the screen goes unseen. The next main screen shows it again.
TEST_F(MainScreensTest, APurchaseIsShownUntilThePlayerHasSeenIt) {
    playUntilKilled([&] {
        startGame();
        Player::data()->setUnlockLevel(100);
        AdManager::prepareAdVideo();
        wait(1.2);
        const auto openLevelDialog = [] {
            Player::data()->getLivesData()->refill(true);
            Player::data()->getVideoData()->setTodayWatchVideoForPreBoosterTimes(0);
            open(MainScene::mainRoom(kSourceButton, nullptr));
            closePopUps();
            press(kButtonStart);
        };
        const auto openEndOfTreasure = [] {
            LMCoder* coder = LMCoder::create();
            coder->encodeBoolForKey(true, TreasureChallenge::kCoderKeyIsOpen);
            coder->encodeBoolForKey(true, TreasureChallenge::kCoderKeyIsClaimedCupReward);
            coder->encodeDoubleForKey(Clock::now() - 1, TreasureChallenge::kCoderKeyEndDate);
            Player::data()->getTreasureChallenge()->initWithCoder(coder);
            open(MainScene::treasureRoom(kSourceButton, false));
            waitFor<TreasureChallengeAlert>();
            wait(1);
        };
        const struct {
            const char* name;
            std::function<void()> arrive, leave;
        } kWays[] = {
            {"starts a level", openLevelDialog, [] { tapButton("Play"); }},
            {"gets a free piece first", openLevelDialog, [] { tapButton("Play", 2); }},
            {"leaves the treasure room", openEndOfTreasure, pressBack},
        };
        int orders = 0;
        for (const auto& way : kWays) {
            for (double early = 0; early < 0.5; early += Director::getFrameInterval()) {
                way.arrive();
                IAPCallback::purchaseCompleted(IAPTransaction::create(std::to_string(++orders), kIAPProductFirstJewels));
                wait(early);
                if (find<BuyResultAlert>()) break;          // he sees it before he can leave
                way.leave();
                while (!Director::isInTransition()) wait(0.1);
                open(MainScene::mainRoom(kSourceButton, nullptr));
                EXPECT_TRUE(waitFor<BuyResultAlert>(5)) << way.name << " " << early;
            }
        }
    });
}

// The tutorial of the second level leads to the store if the player has no lives. The daily bonus waits until he is back.
TEST_F(MainScreensTest, TheNextDialogWaitsForTheWholeTutorial) {
    playUntilKilled([&] {
        startGame();
        Clock::advance(kDay);                               // on the first day it doesn't open by itself
        Player::data()->setUnlockLevel(2);
        DataManager::sharedAppInfo()->acceptPrivacyConsent();
        while (Player::lives() > 0) Player::move(Player::startLevel(2));
        open(MainScene::mainRoom(kSourceLostLevel, nullptr));
        ASSERT_TRUE(waitFor<GuideLayer>());
        wait(1);
        follow(find<GuideLayer>());
        tapButton("Play");
        ASSERT_TRUE(waitFor<BuyLivesAlert>());
        wait(2);
        EXPECT_FALSE(find<DailyBonusAlert>());
        pressBack();                                        // to the dialog that starts the level
        wait(1);
        pressBack();
        EXPECT_TRUE(waitFor<DailyBonusAlert>());
    });
}

// The dialog that thanks for a purchase opens over other dialogs. The screen's buttons return when all are closed.
TEST_F(MainScreensTest, TheButtonsWaitForTheLastDialog) {
    play([&] {
        startGame();
        finishStory();
        for (const bool isRoom : {true, false}) {
            SCOPED_TRACE(isRoom);
            open(isRoom ? MainScene::mainRoom(kSourceStart, nullptr) : MainScene::catClimber(kSourceButton));
            closePopUps();
            const MainButtonLayer* buttons = find<MainLayerBase>()->getMainButtonLayer();
            const auto areShown = [buttons] {
                return distance(buttons->getSettingsButton()->getPosition(), buttons->getButtonsPos(kButtonSettings)) < 1;
            };
            EXPECT_TRUE(areShown());
            press(kButtonSettings);
            IAPProduct* product = IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels);
            IAPManager::sharedInstance()->purchaseProduct(product, TAEventPay::create(product, kTAPayUnknown));
            for (int i = 0; i < 10 && !find<BuyResultAlert>(); ++i) wait(0.5);
            ASSERT_TRUE(find<BuyResultAlert>());
            wait(1);
            pressBack();
            wait(2);
            ASSERT_TRUE(find<SettingsAlert>() && !find<BuyResultAlert>());
            EXPECT_FALSE(areShown());
            pressBack();
            wait(2);
            EXPECT_TRUE(areShown());
        }
    });
}

// The player enters one room after another. At the next start the game opens the room that was entered last.
TEST_F(MainScreensTest, EveryRoomOfTheSelectionCanBeEntered) {
    constexpr int kRoomsARun = 4;
    for (int first = 1; first <= kGameTotalRoomNum; first += kRoomsARun) {
        playUntilKilled([&] {
            startGame();
            if (first == 1) finishStory();
            else EXPECT_EQ(Player::data()->getStoryData()->getCurrentRoomData()->getID(), first - 1);
            open(MainScene::mainRoom(kSourceStart, nullptr));
            for (int id = first; id < first + kRoomsARun; ++id) {
                SCOPED_TRACE(id);
                closePopUps();
                press(kButtonChooseRoom);
                auto* selection = find<RoomSelectAlert>();
                ASSERT_TRUE(selection);
                selection->displayRoom(Player::data()->getStoryData()->getRoomData(id));
                wait(1);
                tap({px(1640), px(260)});
                wait(1.5);
                ASSERT_TRUE(find<BuildMainLayer>());
                EXPECT_EQ(find<BuildMainLayer>()->getRoomData()->getID(), id);
            }
        });
    }
}

// The player taps anywhere and buys now and then, until the game is killed. The last run delivers what is left.
TEST_F(MainScreensTest, AKilledGameGoesOnWhereItWas) {
    constexpr int kKills = 7;
    for (int seed = 1; seed <= kKills + 1; ++seed) {
        SCOPED_TRACE(seed);
        now += 1000 * seed;
        playUntilKilled([&] {
            startGame();
            Ref listener;
            LMEventCenter::sharedInstance()->addListener(kIAPCallbackEventPurchaseCompleted, &listener,
                                                         [&](LMEvent*) { ++paid; });
            if (seed == 1) {
                Player::data()->setUnlockLevel(40);
                Player::data()->addReward(Reward::create(kRewardCoins, 20000), 1, false);
                DataManager::saveDataManager();
            } else {
                std::string progress;
                std::stringstream last(readNote());
                std::getline(last >> paid >> delivered >> std::ws, progress);
                EXPECT_EQ(describeProgress(), progress);
            }
            Random::seed(seed);
            open(MainScene::mainRoom(kSourceStart, nullptr));
            if (seed <= kKills) playAtRandom(Random::between(5, 60));
            else closePopUps();
            countDeliveries();
            note(std::to_string(paid) + " " + std::to_string(delivered) + " " + describeProgress());
            LMEventCenter::sharedInstance()->removeListener(&listener);
        });
    }
    std::stringstream(readNote()) >> paid >> delivered;
    EXPECT_GT(paid, 2);
    EXPECT_EQ(delivered, paid);
}

TEST_F(MainScreensTest, TheBackKeyAsksOnceAndKeepsEverything) {
    playUntilKilled([&] {
        startGame();
        Player::data()->setUnlockLevel(40);
        open(MainScene::mainRoom(kSourceStart, nullptr));
        closePopUps();
        for (int i = 0; i < 2; ++i) {
            InputQueue::key(KeyCode::Back, true);
            InputQueue::key(KeyCode::Back, false);
        }
        wait(1);
        int questions = 0;
        NodeUtil::TraversalNode(find<MainLayerBase>(), [&](Node* node) { questions += dynamic_cast<ExitAlert*>(node) != nullptr; });
        ASSERT_EQ(questions, 1);
        Player::data()->addReward(Reward::create(kRewardCoins, 123), 1, false);
        note(Player::describe());
        find<ExitAlert>()->confirmCallback();
        EXPECT_TRUE(Director::hasEnded());
    });
    playUntilKilled([&] {
        start();
        EXPECT_EQ(Player::describe(), readNote());
    });
}

TEST_F(MainScreensTest, AGameInTheBackgroundMayEndThere) {
    playUntilKilled([&] {
        startGame();
        AppDelegate app;
        open(MainScene::mainRoom(kSourceStart, nullptr));
        for (const int coins : {100, 20}) {
            Player::data()->addReward(Reward::create(kRewardCoins, coins), 1, false);
            app.onBackground();
            EXPECT_FALSE(Director::isLoopRunning());
            note(Player::describe());
            if (coins == 20) return;
            app.onForeground();
            EXPECT_TRUE(Director::isLoopRunning());
        }
    });
    playUntilKilled([&] {
        start();
        EXPECT_EQ(Player::describe(), readNote());
        EXPECT_EQ(Player::coins(), 120);
    });
}

}  // namespace
