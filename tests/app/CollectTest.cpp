#include <algorithm>

#include "engine/sprites/Sprite.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "tests/app/MainStage.h"

using namespace engine;

namespace {
class Collect : public MainStage {
protected:
    // What the top bar shows.
    std::vector<int> getCounters() const {
        return {user()->getJewelData()->getDisplayJewels(), user()->getCoinData()->getDisplayCoins(),
                user()->getLivesData()->getDispalyNum(), user()->getLivesData()->isDisplayInUnlimited()};
    }

    // Gives the player a reward at once, while its icon flies from the middle of the screen.
    void win(PlainScreen* screen, RewardType type, int number) {
        Reward* reward = Reward::create(type, number);
        Sprite* icon = Sprite::create("Logo/Logo.png");
        icon->setPosition({400, 240});
        screen->addChild(icon);
        user()->addReward(reward, 1, true);
        screen->playCollectAni(icon, reward);
    }
};

constexpr std::pair<RewardType, int> kRewards[] = {
    {kRewardJewels, 10}, {kRewardCoins, 200}, {kRewardLife, 2}, {kRewardUnlimitedLives, 30}, {kRewardPreBooster1, 1},
    {kRewardGameBooster2, 1}, {kRewardHeadFrame101, 1}, {kRewardHead7, 1}, {kRewardMedal, 3},
};

TEST_F(Collect, CountersWaitForTheIcons) {
    for (int i = 0; i < 4; ++i) user()->getLivesData()->use();
    PlainScreen* screen = enter(kSourceWonLevel);
    play(1);
    const auto countShown = [screen] {
        const auto& children = screen->getChildren();
        return std::count_if(children.begin(), children.end(), [](const Node* node) { return node->isVisible(); });
    };
    const auto nodes = countShown();
    for (const auto& [type, number] : kRewards) {
        const std::vector<int> before = getCounters();
        win(screen, type, number);
        EXPECT_EQ(getCounters(), before) << type;
        play(0.6f);
        EXPECT_EQ(getCounters(), before) << type;
        play(0.4f);
        EXPECT_EQ(getCounters() != before, type <= kRewardCoins || type == kRewardUnlimitedLives) << type;
        play(2);
        EXPECT_EQ(countShown(), nodes) << type;
    }
}

TEST_F(Collect, TheNextScreenShowsWhatThePlayerHas) {
    user()->getLivesData()->use();
    PlainScreen* screen = enter(kSourceWonLevel);
    for (const auto& [type, number] : kRewards) win(screen, type, number);
    play(0.2f);
    enter(kSourceButton);
    EXPECT_EQ(getCounters(), (std::vector<int>{user()->getJewelData()->getJewelsReal(),
                                               user()->getCoinData()->getCoinsReal(),
                                               user()->getLivesData()->getLivesReal(), 1}));
}
}  // namespace
