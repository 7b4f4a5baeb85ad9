#include <utility>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainScene.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/ChooseItemsLayer.h"
#include "rooms/story/ScenarioCfg.h"
#include "rooms/story/ScenarioData.h"
#include "rooms/story/screen/ScenarioLayer.h"
#include "rooms/view/BuildItemSprite.h"
#include "rooms/view/BuildResManager.h"
#include "rooms/view/ShowBoxBonusLayer.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/RewardCfg.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"

using namespace engine;

namespace {

class RoomViewTest : public GameTest {
protected:
    void startWithRoom() {
        start();
        BuildResManager::sharedInstance()->loadBasicResource();
        room = Player::data()->getStoryData()->getCurrentRoomData();
    }

    template <class T>
    static T* show(T* layer) {
        Director::getScene()->addChild(layer);
        return layer;
    }

    RoomData* room = nullptr;
};

TEST_F(RoomViewTest, FurnitureComesToRestWhereItBelongs) {
    play([&] {
        startWithRoom();
        const struct {
            float (BuildItemSprite::*play)(float delay);
            float seconds;
        } kArrivals[] = {{&BuildItemSprite::playJumpAnimation, 0.8f},
                         {&BuildItemSprite::playScaleAnimation, 0.52f},
                         {&BuildItemSprite::playSwingAnimation, 0.9f},
                         {&BuildItemSprite::playDropAnimation, 0.55f},
                         {&BuildItemSprite::playGrowAnimation, 0.66f}};
        constexpr int kSofa = 3;
        const Vec2 place(300, 200);
        for (const auto& [play, seconds] : kArrivals) {
            auto* sofa = show(BuildItemSprite::create(room, kSofa, 1, SkinItemCfg::kMajorItemID));
            sofa->setPosition(place);
            EXPECT_FLOAT_EQ((sofa->*play)(0.3f), 0.3f + seconds);
            wait(2);
            EXPECT_LT(glm::distance(sofa->getPosition(), place), 0.01f);
            EXPECT_FLOAT_EQ(sofa->getScaleX() * sofa->getScaleY(), 1);
            EXPECT_NEAR(sofa->getRotation(), 0, 0.01);
            EXPECT_EQ(sofa->getOpacity(), 255);
            EXPECT_FALSE(sofa->getFalling());
        }
    });
}

TEST_F(RoomViewTest, ABonusBoxIsClosedOnceAndNotBeforeItIsSeen) {
    play([&] {
        startWithRoom();
        int closed = 0;
        auto* box = show(ShowBoxBonusLayer::create(room->getRoomCfg()->getAllRewards().at(2), false));
        box->closedCallback = [&] { ++closed; };
        wait(2);
        tapMiddle();
        EXPECT_EQ(closed, 0);
        wait(1);
        tapMiddle();
        tapMiddle();
        EXPECT_EQ(closed, 1);
        wait(0.5);
        EXPECT_EQ(Director::getScene()->getChildrenCount(), 0);
    });
}

TEST_F(RoomViewTest, AStorySceneIsToldLineByLine) {
    play([&] {
        startWithRoom();
        ScenarioCfg* cfg = DataConfig::shareInstance()->getScenarioCfg(ScenarioID(2));
        auto* scene = show(ScenarioLayer::create(cfg));
        int ended = 0;
        scene->scenarioEndCallback = [&](ScenarioID id) { ended += id; };
        scene->show(0);
        wait(1.5);
        for (int line = 1; line <= cfg->getAllSteps().size(); ++line) {
            EXPECT_EQ(std::as_const(*scene).getCurrentStep(), line);
            tapMiddle();                                  // shows the whole line
            EXPECT_EQ(std::as_const(*scene).getCurrentStep(), line);
            wait(0.3);
            tapMiddle();
            wait(0.6);
        }
        wait(0.5);
        EXPECT_EQ(ended, 2);
        EXPECT_TRUE(Player::data()->getScenarioData()->getScenarioPlayed(ScenarioID(2)));
    });
}

// If a story scene or tutorial didn't end, the main screen would wait for it for ever, with all buttons off.
TEST_F(RoomViewTest, WhatCannotBeShownEndsAllTheSame) {
    play([&] {
        startWithRoom();
        Player::data()->setUnlockLevel(50);         // no tutorial comes by itself
        auto* screen = show(BuildMainLayer::create(kSourceStart, room));
        int scene = 0, guide = 0;
        screen->scenarioDidEndCallback = [&](ScenarioID id) { scene = id; };
        screen->guideDidEndCallback = [&](GuideID id) { guide = id; };
        screen->showScenario(ScenarioID(999));
        screen->showGuide(999);
        EXPECT_EQ(scene + guide, 0);
        wait(0.05);
        EXPECT_EQ(scene, 999);
        EXPECT_EQ(guide, 999);
    });
}

TEST_F(RoomViewTest, ALeftRoomGivesItsPicturesBack) {
    play([&] {
        startWithRoom();
        const auto isLoaded = [] { return SpriteFrameCache::getFrame("ItemPack3/3_0_1.png") != nullptr; };
        Director::setScene(MainScene::mainRoom(kSourceStart, room));
        wait(0.1);
        EXPECT_TRUE(isLoaded());
        Director::setScene(Scene::create());
        wait(0.1);
        EXPECT_FALSE(isLoaded());
    });
}

// The position of the small gift on the progress bar depends on the number of slots, which differs from room to room.
TEST_F(RoomViewTest, TheProgressBarDoesNotDependOnTheRoomBefore) {
    play([&] {
        startWithRoom();
        StoryData* story = Player::data()->getStoryData();
        Player::data()->addReward(Reward::create(kRewardCoins, 100000), 1, false);
        while (!story->getRoomData(5) && Player::furnish() > 0) {}
        std::vector<float> places;
        for (const int before : {1, 5}) {
            story->setCurrentRoomData(story->getRoomData(before));
            const auto* screen = show(BuildMainLayer::create(kSourceButton, story->getRoomData(5)));
            const Node* bigGift = screen->getMainButtonLayer()->getBoxButton();
            for (const Node* gift : bigGift->getParent()->getChildren()) places.push_back(gift->getPosition().x);
        }
        EXPECT_EQ(places.at(0), places.at(2));
        EXPECT_EQ(places.at(1), places.at(3));
    });
}

TEST_F(RoomViewTest, TheRoomCanBeBlurred) {
    play([&] {
        startWithRoom();
        Player::data()->setUnlockLevel(50);
        auto* screen = show(BuildMainLayer::create(kSourceStart, room));
        const int before = screen->getChildrenCount();
        screen->updateRoomBlurLayer();
        screen->updateRoomBlurLayer();
        wait(0.1);
        EXPECT_EQ(screen->getChildrenCount(), before + 1);
    });
}

// In the tutorial the choice of a style also buys the slot. Without enough coins the player gets neither.
TEST_F(RoomViewTest, AStyleOfAnUnboughtSlotBuysIt) {
    play([&] {
        startWithRoom();
        const SlotData* floor = room->getSlot(1);
        for (const int coins : {0, floor->getPrice()}) {
            Player::data()->addReward(Reward::create(kRewardCoins, coins), 1, false);
            auto* chooser = show(ChooseItemsLayer::create(room, 1, true));
            chooser->confirmAction(nullptr);
            chooser->confirmAction(nullptr);
            EXPECT_EQ(floor->isActive(), coins > 0);
            EXPECT_EQ(floor->getSelectSkinID(), coins > 0 ? 1 : SlotData::kNoSkin);
            EXPECT_EQ(Player::coins(), 0);
        }
    });
}

}  // namespace
