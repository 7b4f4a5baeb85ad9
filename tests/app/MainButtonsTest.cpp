#include <algorithm>
#include <map>
#include <set>

#include "app/buttons/PiggyButton.h"
#include "app/buttons/RaceChallengeButton.h"
#include "app/mainscreen/RoomProgressBar.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/config/RoomCfg.h"
#include "tests/app/MainStage.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ReddotMenuItem.h"

using namespace engine;

namespace {
class MainButtons : public MainStage {
protected:
    static std::vector<MenuItem*> getShown(const MainButtonLayer* buttons) {
        std::vector<MenuItem*> shown;
        for (Node* node : buttons->getMainButtonMenu()->getChildren()) {
            auto* item = dynamic_cast<MenuItem*>(node);
            const Vec2 place = node->getPosition();
            const bool isInWindow = place.x > 0 && place.y > 0 && place.x < 853.4f && place.y < 480;
            if (item && item->isVisible() && isInWindow) shown.push_back(item);
        }
        return shown;
    }

    // Taps every button that is shown, and gives the tags of those that answered.
    std::set<int> tapAll(const MainButtonLayer* buttons) {
        for (const MenuItem* item : getShown(buttons)) tap(item->getParent()->toWorld(item->getPosition()));
        std::set<int> tags;
        for (const std::string& event : takeEvents()) tags.insert(std::stoi(event));
        return tags;
    }

    static bool isAt(const Node* node, const Vec2& place) { return glm::distance(node->getPosition(), place) < 0.1f; }

    void openAllEvents() {
        user()->setUnlockLevel(100);
        openOffer();
        offerVideos();
        announceVersion("1.4.0");
        MainButtonLayer::notifyPigButtonNeedReset();
    }
};

TEST_F(MainButtons, EachTellsWhichOneItIs) {
    EXPECT_EQ(tapAll(addButtons(kMainSceneStory)),
              (std::set<int>{kButtonStart, kButtonPreview, kButtonSettings, kButtonChooseRoom, kButtonDailyBonus}));
    scene->removeAllChildren();
    user()->getRaceChallenge();
    user()->setUnlockLevel(100);
    user()->getRaceChallenge()->checkOpen();
    openOffer();
    EXPECT_EQ(tapAll(addButtons(kMainSceneScrew)),
              (std::set<int>{kButtonStart, kButtonSettings, kButtonChooseRoom, kButtonDailyBonus, kButtonExitTreasure,
                             kButtonHelp, kButtonPiggyBank, kButtonSpecialOffer, kButtonRace}));
}

TEST_F(MainButtons, EventsStandBelowOneAnotherWithoutGaps) {
    MainButtonLayer* buttons = addButtons(kMainSceneStory);
    const auto getColumn = [&] {                    // tags by row, from the top
        std::map<int, MainButtonTag> column;
        for (const MainButtonTag tag : {kButtonPiggyBank, kButtonRoulette, kButtonUpdate, kButtonSpecialOffer,
                                        kButtonDailyBonus}) {
            for (int row = 0; row < 5; ++row) {
                if (buttons->getButtonsPos(tag) == buttons->getButtonGridPos(false, row)) column[row] = tag;
            }
        }
        return column;
    };
    const auto countShown = [&] {
        const auto shown = getShown(buttons);
        return std::count_if(shown.begin(), shown.end(), [&](const MenuItem* item) {
            return item->getPosition().x == buttons->getButtonGridPos(false, 0).x;
        });
    };
    EXPECT_EQ(countShown(), 1);
    EXPECT_EQ(getColumn()[0], kButtonDailyBonus);

    openAllEvents();
    Director::step(0);
    EXPECT_EQ(countShown(), 4);                     // no room for the daily bonus
    EXPECT_EQ(getColumn(), (std::map<int, MainButtonTag>{{0, kButtonPiggyBank}, {1, kButtonRoulette}, {2, kButtonUpdate},
                                                         {3, kButtonSpecialOffer}, {4, kButtonDailyBonus}}));
    Clock::advance(3 * kDay);                       // the offer has ended
    play(1.1f);
    EXPECT_EQ(countShown(), 4);
    EXPECT_EQ(getColumn()[3], kButtonDailyBonus);
}

TEST_F(MainButtons, NoTwoStandOnOneAnother) {
    for (const MainSceneType type : {kMainSceneStory, kMainSceneTreasure, kMainSceneScrew}) {
        openAllEvents();
        user()->getRaceChallenge()->checkOpen();
        MainButtonLayer* buttons = addButtons(type);
        const auto shown = getShown(buttons);
        for (size_t a = 0; a < shown.size(); ++a) {
            for (size_t b = a + 1; b < shown.size(); ++b) {
                const float distance = glm::distance(shown[a]->getPosition(), shown[b]->getPosition());
                EXPECT_GT(distance, px(190)) << "screen " << type << ", buttons " << a << " and " << b;
            }
        }
        buttons->removeFromParent();
    }
}

// The buttons slide out and in. Whatever interrupts a slide, each ends at its position and can be pressed again.
TEST_F(MainButtons, SlidesCanBeInterrupted) {
    openAllEvents();
    MainButtonLayer* buttons = addButtons(kMainSceneStory);
    const auto before = getShown(buttons);
    std::map<MenuItem*, Vec2> places;
    for (MenuItem* item : before) places[item] = item->getPosition();

    for (const float pause : {0.0f, 0.1f, 0.25f, 0.4f, 0.9f}) {
        buttons->hideButton();
        play(pause);
        EXPECT_EQ(tapAll(buttons), std::set<int>{}) << pause;
        buttons->showButton();
        play(pause);
        buttons->showPreview(nullptr);
        play(pause);
        buttons->hidePreview();
        play(0.7f);
        for (const auto& [item, place] : places) {
            EXPECT_TRUE(isAt(item, place)) << pause;
            EXPECT_TRUE(item->isEnabled());
        }
    }
    buttons->hideButton();
    play(0.1f);
    MainButtonLayer::notifyPigButtonNeedReset();    // replaces the piggy bank's button while all buttons return
    buttons->showButton();
    play(0.7f);
    MainButtonLayer::notifyPigButtonNeedReset();
    const RefPtr<PiggyButton> old(buttons->getPiggyButton());
    Director::step(0);
    EXPECT_NE(buttons->getPiggyButton(), old);
    EXPECT_TRUE(isAt(buttons->getPiggyButton(), buttons->getButtonGridPos(false, 0)));
}

// Buttons that were added or moved while all were hidden must also slide in from outside the window.
TEST_F(MainButtons, AllSlideInFromBeyondTheEdges) {
    openAllEvents();
    MainButtonLayer* buttons = addButtons(kMainSceneStory);
    buttons->hideButton();
    play(0.5f);
    MainButtonLayer::notifyPigButtonNeedReset();
    buttons->showButton();
    EXPECT_TRUE(getShown(buttons).empty());
}

TEST_F(MainButtons, TheButtonOfAFinishedRaceGoesAtTheThirdRefresh) {
    user()->setUnlockLevel(100);
    RaceChallenge* race = user()->getRaceChallenge();
    race->checkOpen();
    MainButtonLayer* buttons = addButtons(kMainSceneStory);
    ASSERT_TRUE(buttons->getRaceChallengeButton());
    Clock::advance(30 * kDay);
    for (const bool isThere : {true, true, false}) {
        MainButtonLayer::notifyNeedRefresh();
        Director::step(0);
        EXPECT_EQ(buttons->getRaceChallengeButton() != nullptr, isThere);
    }
}

// For a month events open and close. Their buttons must appear and disappear with them.
TEST_F(MainButtons, FollowTheirEventsForAMonth) {
    user()->setUnlockLevel(100);
    openTreasure(12);
    const double treasureEnd = Clock::now() + 12 * kDay;
    MainButtonLayer* buttons = addButtons(kMainSceneStory);
    for (int hour = 0; hour < 30 * 24; ++hour) {
        Clock::advance(3600);
        if (hour == 500) offerVideos();             // with videos the wheel's button appears
        if (hour % 41 == 0) buttons->hideButton();  // a dialog comes and goes
        if (hour % 41 == 0) buttons->showButton();
        if (hour % 100 == 0) openOffer();
        if (hour % 37 == 0) user()->getRaceChallenge()->checkOpen();
        if (hour % 5 == 0) MainButtonLayer::notifyNeedRefresh();
        for (int i = 0; i < 3; ++i) Director::step(0.5f);
        const auto tags = tapAll(buttons);
        EXPECT_EQ(tags.count(kButtonSpecialOffer), user()->getPayData()->getSpecialOfferData()->isActive()) << hour;
        EXPECT_TRUE(hour % 5 != 0 || tags.count(kButtonRace) == user()->getRaceChallenge()->isOpen()) << hour;
        EXPECT_EQ(tags.count(kButtonTreasureRoom), Clock::now() <= treasureEnd) << hour;
        EXPECT_TRUE(hour % 5 != 0 || hour < 500 || tags.count(kButtonRoulette)) << hour;
        EXPECT_TRUE(tags.count(kButtonPiggyBank) && tags.count(kButtonDailyBonus)) << hour;
    }
}

TEST_F(MainButtons, TheBarStopsAtItsGifts) {
    RoomData* room = user()->getStoryData()->getCurrentRoomData();
    const int slots = room->getRoomCfg()->getNoConstantSlotCount(), small = room->getRoomCfg()->getSmallRewardSlot();
    MainButtonLayer* buttons = addButtons(kMainSceneStory);
    user()->getCoinData()->reward(100000, false);
    room->updateAllUnlockSlotStatus();

    const float start = buttons->getCurrentProgressPosInWorld().x;
    const Node* big = buttons->getBoxButton();
    const float end = big->getParent()->toWorld(big->getPosition()).x;
    float last = start;
    for (int bought = 1; bought <= slots; ++bought) {
        for (int id = 1; id <= slots && room->getCurrentBuyedSlot(true) < bought; ++id) {
            if (room->buySlot(id)) room->chooseSkin(id, 1, true);
        }
        buttons->refreshRoomButtons(room, bought % 2);
        play(0.6f);
        const float x = buttons->getCurrentProgressPosInWorld().x;
        EXPECT_GT(x, last) << bought;
        EXPECT_EQ(x > end, bought == slots) << bought;
        const float smallGift = start + px(802) * static_cast<float>(small) / static_cast<float>(slots);
        EXPECT_EQ(x > smallGift, bought >= small) << bought;
        last = x;
    }
}

TEST_F(MainButtons, ThePiggyBankCountsUpOnTheFastestScreens) {
    user()->setUnlockLevel(100);
    MainButtonLayer* buttons = addButtons(kMainSceneStory);
    PiggyBankData* bank = user()->getPiggyBankData();
    bank->collectJewel(30);
    buttons->getPiggyButton()->playCollectJewelAnim();
    bank->synCollectedNumItem();
    for (int frame = 0; frame < 2000; ++frame) Director::step(0.002f);
    const auto shows = [&](const Node* node, const auto& self) -> bool {
        const auto* label = dynamic_cast<const Label*>(node);
        if (label && label->getString() == std::to_string(bank->getCollectedNum())) return true;
        const auto& children = node->getChildren();
        return std::any_of(children.begin(), children.end(), [&](const Node* child) { return self(child, self); });
    };
    EXPECT_GT(bank->getCollectedNum(), 0);
    EXPECT_TRUE(shows(buttons->getPiggyButton(), shows));
}
}  // namespace
