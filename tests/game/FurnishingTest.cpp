#include <algorithm>
#include <string>
#include <utility>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainScene.h"
#include "app/rooms/RoomSelectAlert.h"
#include "dialogs/ExitAlert.h"
#include "dialogs/GDPRAlert.h"
#include "dialogs/RoomComingAlert.h"
#include "engine/base/Clock.h"
#include "engine/scene/Director.h"
#include "engine/ui/Menu.h"
#include "events/dailybonus/DailyBonusData.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SkinDataLM.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/BuyBuildItemAlert.h"
#include "rooms/screen/ChooseItemsLayer.h"
#include "rooms/screen/NotEnoughCoinAlert.h"
#include "rooms/story/ScenarioData.h"
#include "rooms/story/screen/ScenarioLayer.h"
#include "rooms/view/BuildItemSprite.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/RoomMenu.h"
#include "rooms/view/ShowBoxBonusLayer.h"
#include "rooms/view/SlotButton.h"
#include "services/config/GameConstants.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/toolkit/LMClipLayer.h"
#include "ui/widgets/ScaleMenuItem.h"

using namespace engine;

namespace {

// Furnishes rooms by touches: taps whatever is open, else the next slot. A slot is a piece of furniture to buy.
class FurnishingTest : public GameTest {
protected:
    FurnishingTest() : GameTest(1 / 12.0, 0.3) {}

    void enterRooms(int level = 400) {
        start();
        waitForServices();
        Player::data()->setUnlockLevel(level);
        Player::data()->getDailyBonusData()->setLatestAutoPopDailyBonusTime(Clock::now());     // no daily bonus, which pays coins
        Director::setScene(MainScene::mainRoom(kSourceStart, nullptr));
        wait(1);
    }

    static BuildMainLayer* screen() { return find<BuildMainLayer>(); }
    static StoryData* story() { return Player::data()->getStoryData(); }

    static int styleFor(int slot) { return 1 + slot % 2; }

    // Taps the button of the next slot. False when there is nothing to buy.
    static bool tapNextSlot() {
        BuildRoomLayer* room = screen()->getRoomLayer();
        for (const auto& [id, slot] : screen()->getRoomData()->getAllSlots()) {
            SlotButton* button = room->getSlotButton(id);
            if (!button || !button->getIsShow() || slot->isActive()) continue;
            tap(button);
            if (const Node* detail = room->getCurrentSlotMenuItem()) tap(detail);
            return true;
        }
        return false;
    }

    static Rect getWorldBounds(const Node* node) {
        return lumaro2d::LMClipLayer::toWorldRect(node, {{0, 0}, node->getContentSize()});
    }

    // The player looks at his furniture while he chooses its style. Only floors and wallpapers are partly covered.
    static void expectFurnitureInView(const ChooseItemsLayer* chooser) {
        const int slot = chooser->getSlotID();
        const SkinCfg* style = room()->getRoomCfg()->getSlotCfgs().at(slot)->getSkinCfgs().at(1);
        if (style->getMajorSkinItem()->getDisplayType() == SkinItemCfg::kDisplayPicture) return;
        const BuildItemSprite* furniture = screen()->getRoomLayer()->getBuildItemSprite(slot);
        ASSERT_TRUE(furniture);
        EXPECT_FALSE(getWorldBounds(chooser).intersects(getWorldBounds(furniture)))
            << "room " << room()->getID() << ", slot " << slot;
    }

    // One step of a player who goes on: closes or taps whatever is open, else the next slot.
    static void goOn() {
        if (!screen()) return wait(0.5);
        if (screen()->isAlertDisplay()) return pressBack();
        if (find<ScenarioLayer>() || find<ShowBoxBonusLayer>()) return tapMiddle();
        if (ChooseItemsLayer* chooser = screen()->getIsChooseItemLayerShow() ? screen()->getChooseItemLayer() : nullptr) {
            wait(0.5);
            expectFurnitureInView(chooser);
            tap(chooser->getSkinWorldPos(styleFor(chooser->getSlotID())));
            return tap(chooser->getButtonWorldPos());
        }
        if (!tapNextSlot()) wait(0.3);
    }

    static RoomData* room() { return screen()->getRoomData(); }

    // Buys the next slot, up to the choice of its style.
    static ChooseItemsLayer* buyNextSlot() {
        for (int step = 0; step < 100 && !screen()->getIsChooseItemLayerShow(); ++step) {
            if (find<ScenarioLayer>() || find<ShowBoxBonusLayer>() || screen()->isAlertDisplay()) goOn();
            else if (!tapNextSlot()) wait(0.3);
        }
        wait(0.5);
        return screen()->getChooseItemLayer();
    }

    static constexpr int kWallpaper = 2, kPaidStyle = 3;

    // Buys the wallpaper, and chooses the style that has to be paid.
    void startWithPaidStyle(bool hasVideos) {
        enterRooms();
        Player::data()->addReward(Reward::create(kRewardCoins, 5000), 1, false);
        Player::data()->addReward(Reward::create(kRewardJewels, BuyBuildItemAlert::kPrice), 1, false);
        wait(1.5);
        DataManager::sharedAppInfo()->setIsAdSuccessCached(hasVideos);
        tap(buyNextSlot()->getButtonWorldPos());
        ChooseItemsLayer* chooser = buyNextSlot();
        ASSERT_EQ(chooser->getSlotID(), kWallpaper);
        tap(chooser->getSkinWorldPos(kPaidStyle));
        tap(chooser->getButtonWorldPos());
    }

    static void expectPaidStyle() {
        const SlotData* slot = room()->getSlot(kWallpaper);
        ASSERT_EQ(slot->getSelectSkinID(), kPaidStyle);
        EXPECT_TRUE(slot->getSelectedSkin()->isGet());
        expectFree();
    }

    // Expects that the player has his buttons back, and that the back key asks whether to leave.
    static void expectFree() {
        for (int step = 0; step < 40 && !isFree(); ++step) {
            if (find<ShowBoxBonusLayer>() || find<ScenarioLayer>()) goOn();
            else wait(0.3);
        }
        EXPECT_TRUE(isFree());
        pressBack();
        wait(0.5);
        EXPECT_TRUE(find<ExitAlert>());
    }

    static bool isFree() {
        return !find<ShowBoxBonusLayer>() && !find<ScenarioLayer>() && !screen()->isAlertDisplay() &&
               !screen()->getIsChooseItemLayerShow() && screen()->getMainButtonLayer()->getMainButtonMenu()->isEnabled() &&
               screen()->getRoomLayer()->getRoomMenu()->isEnabled();
    }

    // After the last room the player is told that there will be more. He can still play levels and visit his rooms.
    static void expectMoreToCome() {
        for (int step = 0; step < 40 && !find<RoomComingAlert>(); ++step) goOn();
        ASSERT_TRUE(find<RoomComingAlert>());
        wait(1);
        pressBack();
        expectFree();
        pressBack();
        wait(1);

        const MainButtonLayer* buttons = screen()->getMainButtonLayer();
        tap(buttons->getStartPosInWorld());
        wait(1);
        EXPECT_TRUE(find<BeginLevelAlert>());
        pressBack();
        wait(1);
        tap(buttons->toWorld(buttons->getButtonsPos(kButtonChooseRoom)));
        wait(1);
        EXPECT_TRUE(find<RoomSelectAlert>());
    }

    // Every bought slot of the room with its style.
    static std::string describe(RoomData* room) {
        std::string text = std::to_string(room->getID()) + ":";
        for (const auto& [id, slot] : room->getAllSlots()) {
            if (slot->isActive()) text += " " + std::to_string(id) + "/" + std::to_string(slot->getSelectSkinID());
        }
        return text;
    }

    static std::string describeAll() {
        std::string text;
        for (int id = 1; id <= kGameTotalRoomNum; ++id) {
            if (RoomData* room = story()->getRoomData(id)) text += describe(room) + "\n";
        }
        return text + std::to_string(story()->getCurrentRoomID());
    }
};

constexpr int kRoomsARun = 3;

TEST_F(FurnishingTest, LeadsThroughAllRooms) {
    for (int first = 1; first <= kGameTotalRoomNum; first += kRoomsARun) {
        playUntilKilled([&] {
            enterRooms();
            if (first == 1) {
                Player::data()->addReward(Reward::create(kRewardCoins, 200000), 1, false);
            } else {
                EXPECT_EQ(describeAll(), readNote());
            }
            for (int id = first; id < first + kRoomsARun; ++id) {
                RoomData* room = story()->getCurrentRoomData();
                ASSERT_EQ(room->getID(), id);
                const bool isLast = id == kGameTotalRoomNum;
                const auto isDone = [&] {
                    if (!isLast) return story()->getCurrentRoomID() > id;
                    return room->getCurrentBonusSlot() > room->getRoomCfg()->getNoConstantSlotCount() &&
                           Player::data()->getScenarioData()->getScenarioPlayed(room->getRoomCfg()->getEndScenarioID());
                };
                for (int step = 0; step < 300 && !isDone(); ++step) goOn();
                ASSERT_TRUE(isDone()) << describeAll();
                EXPECT_TRUE(room->isRoomFinished());
                EXPECT_EQ(room->getCurrentBonusSlot(), room->getRoomCfg()->getSlotCfgs().size());
                if (isLast) expectMoreToCome();
            }
            note(describeAll());
        });
    }
}

// The game is killed when a slot is paid but its style isn't chosen yet. The player keeps the slot and chooses the
// style after the next start.
TEST_F(FurnishingTest, AKilledGameKeepsASlotWithoutItsStyle) {
    const auto describeWithCoins = [] { return describeAll() + ", " + std::to_string(Player::coins()); };
    playUntilKilled([&] {
        enterRooms();
        Player::data()->addReward(Reward::create(kRewardCoins, 5000), 1, false);
        wait(1);
        ASSERT_NE(buyNextSlot(), nullptr);
        note(describeWithCoins());
    });
    play([&] {
        enterRooms();
        EXPECT_EQ(describeWithCoins(), readNote());
        for (int step = 0; step < 20 && !screen()->getIsChooseItemLayerShow(); ++step) {
            if (isFree()) tap(screen()->getRoomLayer()->getSlotButton(1));
            else goOn();
        }
        ASSERT_TRUE(screen()->getIsChooseItemLayerShow());
        goOn();
        EXPECT_EQ(room()->getSlot(1)->getSelectSkinID(), styleFor(1));
        expectFree();
    });
}

// The game ended before the player had chosen the style of a piece. In the first run another piece is still to be
// bought, in the second none.
TEST_F(FurnishingTest, AFinishedRoomShowsEveryPiece) {
    for (const bool isLast : {false, true}) {
        play([&] {
            enterRooms();
            Player::data()->addReward(Reward::create(kRewardCoins, 5000), 1, false);
            RoomData* furnished = room();
            const int pieces = furnished->getRoomCfg()->getNoConstantSlotCount() - (isLast ? 0 : 1);
            while (furnished->getCurrentBuyedSlot(false) < pieces) ASSERT_GT(Player::furnish(), 0);
            SlotData* slot = furnished->getSlot(1);
            slot->selectSkin(SlotData::kNoSkin);
            Director::setScene(MainScene::mainRoom(kSourceStart, furnished));
            wait(1);
            for (int step = 0; step < 30 && slot->isEmpty(); ++step) goOn();
            EXPECT_EQ(slot->getSelectSkinID(), 1) << (isLast ? "the last" : "on the way");
        });
    }
}

// While a chooser of styles is open the room's buttons must be off. Otherwise another slot could be bought meanwhile,
// and the screen would wait for that slot's first style for ever.
TEST_F(FurnishingTest, TheRoomsButtonsStayOffWhenAnotherChooserOpens) {
    play([&] {
        enterRooms();
        Player::data()->addReward(Reward::create(kRewardCoins, 5000), 1, false);
        ASSERT_GT(Player::furnish(), 0);
        for (int step = 0; step < 20; ++step) screen()->isAlertDisplay() ? pressBack() : wait(0.5);
        screen()->showChooseItem(room(), 1);
        wait(1);
        screen()->hideChooseItem(0);
        screen()->showChooseItem(room(), 1);
        wait(1);
        EXPECT_FALSE(screen()->getRoomLayer()->getRoomMenu()->isEnabled());
        screen()->hideChooseItem(0);
        expectFree();
    });
}

// A dialog brings the buttons back when it closes. It must not do so when a story scene has just begun.
TEST_F(FurnishingTest, AStorySceneKeepsTheButtonsAway) {
    play([&] {
        enterRooms();
        for (int step = 0; step < 20; ++step) screen()->isAlertDisplay() ? pressBack() : wait(0.5);
        pressBack();
        wait(1);
        ASSERT_TRUE(find<ExitAlert>());
        find<ExitAlert>()->dismiss();
        screen()->showScenario(ScenarioID(2));
        wait(1);
        const Node* button = screen()->getMainButtonLayer()->getStartButton();
        EXPECT_LT(button->getPosition().y, 0);
        expectFree();
        EXPECT_FALSE(find<ScenarioLayer>());
        pressBack();
        wait(1);
        EXPECT_GT(button->getPosition().y, 0);
    });
}

// The player has no coins for the tutorial's purchase. This happens when the file of the rooms was lost.
TEST_F(FurnishingTest, ATutorialThatCantBePaidIsLeftOut) {
    play([&] {
        enterRooms(2);
        for (int step = 0; step < 20 && !find<GDPRAlert>(); ++step) goOn();
        EXPECT_TRUE(find<GDPRAlert>()) << "is next";
    });
}

// A tutorial may end with the choice of a style. If a tap on a style ended it, the next tutorial or dialog would open
// over the chooser, and the player couldn't go on.
TEST_F(FurnishingTest, ATutorialStaysUntilTheStyleIsTaken) {
    play([&] {
        enterRooms(2);
        Player::data()->addReward(Reward::create(kRewardCoins, room()->getSlot(1)->getPrice()), 1, false);
        Director::setScene(MainScene::mainRoom(kSourceStart, nullptr));
        wait(2);
        tapMiddle();
        const ChooseItemsLayer* chooser = buyNextSlot();
        GuideLayer* guide = screen()->getGuideLayer();
        ASSERT_TRUE(chooser && guide);
        while (!guide->isLastStep()) guide->setCurrentStep(std::as_const(*guide).getCurrentStep() + 1);
        tap(chooser->getSkinWorldPos(2));
        wait(2);
        EXPECT_FALSE(screen()->isAlertDisplay());
        tap(chooser->getButtonWorldPos());
        EXPECT_EQ(room()->getSlot(1)->getSelectSkinID(), 2);
    });
}

TEST_F(FurnishingTest, SellsStylesForJewels) {
    play([&] {
        startWithPaidStyle(false);
        EXPECT_EQ(Player::jewels(), 0);
        expectPaidStyle();
    });
}

TEST_F(FurnishingTest, SellsStylesForAVideo) {
    play([&] {
        startWithPaidStyle(true);
        wait(1);
        ASSERT_TRUE(find<BuyBuildItemAlert>());
        tap(find<VideoButton>());
        wait(8);
        EXPECT_EQ(Player::jewels(), BuyBuildItemAlert::kPrice);
        expectPaidStyle();
    });
}

TEST_F(FurnishingTest, TooFewCoinsLeadToTheNextLevel) {
    play([&] {
        enterRooms();
        for (int step = 0; step < 20 && !find<NotEnoughCoinAlert>(); ++step) goOn();
        ASSERT_TRUE(find<NotEnoughCoinAlert>());
        wait(0.5);
        tap(findButtons(find<NotEnoughCoinAlert>()).at(1));
        wait(1);
        EXPECT_TRUE(find<BeginLevelAlert>());
        pressBack();
        wait(1);
        EXPECT_TRUE(find<NotEnoughCoinAlert>());
        pressBack();
        expectFree();
    });
}

}  // namespace
