#include "ui/topbar/TopInfoNode.h"

#include "framework/resolution/Px.h"
#include "tests/ui/PlayerStage.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"

using namespace engine;

namespace {

class TopBar : public PlayerStage {
protected:
    TopBar() { loadCounters(); }

    TopInfoNode* add(bool withCoins) {
        const auto tapped = [this](const char* name) { return [this, name](Ref*) { note(name); }; };
        const auto onCoins = withCoins ? tapped("coins") : TopInfoNode::Callback();
        auto* bar = TopInfoNode::create(tapped("jewels"), tapped("lives"), onCoins);
        scene->addChild(bar);
        return bar;
    }

    static bool isAt(const Node* node, const Vec2& place) { return glm::distance(node->getPosition(), place) < 0.01f; }
};

TEST_F(TopBar, SlidesOutAndIn) {
    TopInfoNode* bar = add(true);
    const Vec2 lives = px(305, 1620 - 103), jewels = px(793, 1620 - 103), coins = px(2880 - 415, 1620 - 103);
    bar->show();                                    // it is shown already
    bar->hide(true);
    bar->hide(false);                               // it is hidden already
    play(0.4f);
    EXPECT_TRUE(isAt(bar->getCoinItem(), coins + px(0, 250)));
    EXPECT_FALSE(bar->getLivesItem()->isEnabled());
    bar->show();
    play(0.7f);
    EXPECT_TRUE(isAt(bar->getLivesItem(), lives));
    EXPECT_TRUE(isAt(bar->getJewelItem(), jewels));
    EXPECT_TRUE(isAt(bar->getCoinItem(), coins));
    EXPECT_TRUE(bar->getLivesItem()->isEnabled());
}

TEST_F(TopBar, HasNoCounterWithoutAnAction) {
    TopInfoNode* bar = add(false);
    bar->hide(false);
    bar->show();
    EXPECT_TRUE(bar->getJewelItem()->isVisible());
    EXPECT_FALSE(bar->getCoinItem()->isVisible());
    EXPECT_FALSE(bar->getCoinItem()->isEnabled());
}

// Rewards fly to where the icon will be when the bar returns.
TEST_F(TopBar, KnowsWhereItsIconsRest) {
    TopInfoNode* bar = add(true);
    const Vec2 shown[] = {bar->getJewelIconPosInWorld(), bar->getLiveIconPosInWorld(), bar->getCoinIconPosInWorld()};
    EXPECT_LT(glm::distance(shown[2], bar->getCoinItem()->getWorldCoinIconPosition()), 0.01f);
    bar->hide(false);
    const Vec2 hidden = bar->getCoinItem()->getPosition();
    EXPECT_GT(hidden.y, 480);
    EXPECT_EQ(bar->getJewelIconPosInWorld(), shown[0]);
    EXPECT_EQ(bar->getLiveIconPosInWorld(), shown[1]);
    EXPECT_EQ(bar->getCoinIconPosInWorld(), shown[2]);
    EXPECT_EQ(bar->getCoinItem()->getPosition(), hidden);
}

TEST_F(TopBar, StaysHiddenWhenTheLanguageChanges) {
    TopInfoNode* bar = add(true);
    const RefPtr<MainLivesItem> before(bar->getLivesItem());
    bar->hide(true);
    bar->refreshUIWhenLanguageChanged(nullptr);
    EXPECT_EQ(bar->getLivesItem(), before);
    Director::step(0);
    EXPECT_NE(bar->getLivesItem(), before);
    EXPECT_GT(bar->getLivesItem()->getPosition().y, 480);
    bar->show();
    play(0.7f);
    EXPECT_TRUE(isAt(bar->getLivesItem(), bar->getLiveItemPosInWorld()));
}

}  // namespace
