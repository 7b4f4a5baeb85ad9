#include "ui/widgets/RewardFlight.h"

#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "tests/ui/PlayerStage.h"
#include "ui/topbar/HeldReward.h"

using namespace engine;

namespace {

class Flights : public PlayerStage {
protected:
    Flights() { loadCounters(); }
};

TEST_F(Flights, LetTheCounterFollowWhenTheFirstIconArrives) {
    JewelData* jewels = user()->getJewelData();
    const int before = jewels->getJewelsReal();
    RefPtr<HeldReward> held(HeldReward::create(kRewardJewels, 50));
    jewels->reward(50, false);
    RewardFlight::fly(scene, {.frame = "TopInfoNode/jewel.png", .from = {100, 100}, .to = {300, 400}},
                      [held] { held->arrive(); });
    held = nullptr;
    play(0.75f);
    EXPECT_EQ(jewels->getDisplayJewels(), before);
    play(0.1f);
    EXPECT_EQ(jewels->getDisplayJewels(), before + 50);
    play(2);
    EXPECT_EQ(scene->getChildrenCount(), 0);
}

// A player who leaves a screen while rewards fly must not find the old number on the next screen.
TEST_F(Flights, LetTheCounterFollowWhenTheScreenGoes) {
    LivesData* lives = user()->getLivesData();
    while (lives->use()) {}
    Node* screen = Node::create();
    scene->addChild(screen);
    RefPtr<HeldReward> first(HeldReward::create(kRewardLife, 1)), second(HeldReward::create(kRewardLife, 2));
    lives->reward(3, true, false);
    RewardFlight::fly(screen, {.frame = "TopInfoNode/heart.png", .from = {}, .to = {}}, [first, second] {});
    first = second = nullptr;
    play(0.1f);
    EXPECT_EQ(lives->getDispalyNum(), 0);
    screen->removeFromParent();
    Director::step(0);
    EXPECT_EQ(lives->getDispalyNum(), 3);
}

TEST_F(Flights, CarryAnIconFromWhereItWasSeen) {
    Node* dialog = Node::create();
    dialog->setScale(0.5f);
    dialog->setPosition({100, 50});
    scene->addChild(dialog);
    Node* icon = Node::create();
    icon->setContentSize({40, 20});
    icon->setPosition({200, 100});
    dialog->addChild(icon);

    RewardFlight::fly(scene, icon, {.to = {400, 300}}, [this] { note("arrived"); });
    EXPECT_EQ(icon->getPosition(), Vec2(210, 105));              // the icon's middle in the scene
    EXPECT_FLOAT_EQ(icon->getScale(), 0.5f);
    play(0.75f);
    EXPECT_EQ(icon->getPosition(), Vec2(400, 300));
    EXPECT_EQ(takeEvents(), Events{"arrived"});
    play(0.3f);
    EXPECT_EQ(dialog->getChildrenCount(), 0);
}

}  // namespace
