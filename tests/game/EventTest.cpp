#include "tests/game/EventTest.h"

#include <algorithm>
#include <cmath>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainTaskController.h"
#include "dialogs/ExitAlert.h"
#include "engine/base/Clock.h"
#include "engine/text/TextInterface.h"
#include "engine/ui/Menu.h"
#include "events/treasure/screen/TCBoxRewardLayer.h"
#include "events/treasure/screen/TreasureDoorLayer.h"
#include "race/screen/RaceRewardLayer.h"
#include "services/ads/AdManager.h"
#include "services/save/LivesData.h"
#include "services/save/ProfileData.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/game/Player.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;

void EventTest::begin(int level, bool hasVideos) {
    start();
    host->settings.hasVideos = hasVideos;
    Player::data()->setUnlockLevel(level);
    waitForServices();
    AdManager::prepareAdVideo();
    wait(1.2);
}

// The screen

void EventTest::enter(Scene* scene) {
    Director::setScene(scene);
    wait(0.2);
}

bool EventTest::isFree() {
    const auto* screen = find<MainLayerBase>();
    return screen && screen->getTaskController()->isCompletedAllTasks() && !find<lumaro2d::LMAlertBase>() &&
           !find<TCBoxRewardLayer>() && !find<RaceRewardLayer>() && !find<TreasureDoorLayer>();
}

void EventTest::pressMainButton(MainButtonTag tag) {
    const auto* screen = find<MainLayerBase>();
    ASSERT_TRUE(screen);
    const MainButtonLayer* buttons = screen->getMainButtonLayer();
    tap(buttons->toWorld(buttons->getButtonsPos(tag)));
}

void EventTest::goOn() {
    if (canRead("Tap to continue") || canRead("Tap to get your rewards")) tapMiddle();
    else if (find<TreasureDoorLayer>() && findButton("Enter")) tap(findButton("Enter"));
    else pressBack();
}

void EventTest::expectFree(const std::string& when) {
    for (int rest = 0, i = 0; rest < 2 && i < 60; ++i) {
        rest = isFree() ? rest + 1 : 0;
        if (isFree()) wait(0.5);
        else goOn();
    }
    ASSERT_TRUE(isFree()) << when;
    const MainButtonLayer* buttons = find<MainLayerBase>()->getMainButtonLayer();
    EXPECT_TRUE(buttons->getMainButtonMenu()->isEnabled()) << when;
    EXPECT_TRUE(buttons->getStartButton()->containsWorldPoint(buttons->getStartPosInWorld())) << when;
    pressBack();
    wait(0.5);
    EXPECT_TRUE(find<ExitAlert>()) << when;
    pressBack();
    wait(1);
    EXPECT_FALSE(find<ExitAlert>()) << when;
}

bool EventTest::canRead(const std::string& words) {
    bool found = false;
    NodeUtil::TraversalNode(Director::getScene(), [&](Node* node) {
        const auto* text = dynamic_cast<TextInterface*>(node);
        found = found || (text && text->getString() == words && node->isVisibleInTree() && node->getDisplayedOpacity() > 0);
    });
    return found;
}

// Rewards

static int getEnd(double secondsLeft) { return static_cast<int>(Clock::now() + std::max(secondsLeft, 0.0)); }

RewardCounts EventTest::count() {
    UserData* user = Player::data();
    RewardCounts counts = {{kRewardJewels, Player::jewels()},
                           {kRewardCoins, Player::coins()},
                           {kRewardUnlimitedLives, getEnd(user->getLivesData()->getDisplayUnlimitedTime())},
                           {kRewardHeadFrame101, user->getProfileData()->isHeadFrameUnlocked(kRewardHeadFrame101)}};
    for (const RewardType type : {kRewardPreBooster1, kRewardPreBooster2, kRewardPreBooster3, kRewardGameBooster1,
                                  kRewardGameBooster2, kRewardGameBooster3}) {
        counts[type] = user->getPropData(Reward::getPropID(type))->getNumber();
    }
    for (const RewardType type : {kRewardUnlimitedPreBooster1, kRewardUnlimitedPreBooster2, kRewardUnlimitedPreBooster3}) {
        counts[type] = getEnd(user->getPropData(Reward::getPropID(type))->getDisplayUnlimitedSeconds());
    }
    return counts;
}

RewardCounts EventTest::getGain(const RewardCounts& before) {
    RewardCounts gain;
    for (const auto& [type, number] : count()) {
        const int more = number - before.at(type);
        const int won = Reward(type, 1).isUnlimited() ? static_cast<int>(std::lround(more / 60.0)) : more;
        if (won != 0) gain[type] = won;
    }
    return gain;
}
