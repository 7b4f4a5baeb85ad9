#include "engine/render/Texture.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/ads/AdVideoCallback.h"
#include "services/save/CoinData.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/ScrewBatteryData.h"
#include "tests/ui/PlayerStage.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/LanguageChange.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {

class Counters : public PlayerStage {
protected:
    Counters() { loadCounters(); }

    template <class Counter>
    Counter* add(Counter* counter) {
        scene->addChild(counter);
        return counter;
    }

    // What can be read on a counter: "4 | 29m59".
    static std::string read(Node* counter) {
        std::string texts;
        NodeUtil::TraversalNode(counter, [&](Node* node) {
            const auto* text = dynamic_cast<TextInterface*>(node);
            if (text && node->isVisibleInTree()) texts += (texts.empty() ? "" : " | ") + text->getString();
        });
        return texts;
    }

    void setJewels(int jewels) {
        JewelData* data = user()->getJewelData();
        const int more = jewels - data->getJewelsReal();
        if (more > 0) data->reward(more, true);
        else data->use(-more, true);
    }
};

TEST_F(Counters, RollToWhatThePlayerHas) {
    setJewels(10);
    auto* counter = add(MainJewelItem::create(nullptr, true));
    EXPECT_EQ(read(counter), "10");

    const struct { int target; float frame; float least, most; } kChanges[] = {
        {13, 1 / 60.0f, 3, 4},                      // the number changes by one each frame
        {12, 1 / 240.0f, 1, 2},                     // by at least one on a fast screen, too
        {1000012, 1 / 60.0f, 40, 300},
        {12345, 1 / 60.0f, 40, 300},
    };
    int shown = 10;
    for (const auto& each : kChanges) {
        setJewels(each.target);
        MainJewelItem::notifyJewelsChanged();
        int frames = 0;
        std::string before = read(counter);
        for (; frames < 1000; ++frames) {
            Director::step(each.frame);
            if (read(counter) == before) break;
            before = read(counter);
            std::string digits = before;
            std::erase(digits, ' ');
            const int next = std::stoi(digits);
            const int from = std::min(shown, each.target), to = std::max(shown, each.target);
            EXPECT_TRUE(next != shown && next >= from && next <= to) << shown << " to " << next;
            shown = next;
        }
        EXPECT_EQ(shown, each.target);
        EXPECT_GE(frames, each.least) << each.target;
        EXPECT_LE(frames, each.most) << each.target;
    }
    EXPECT_EQ(read(counter), "12 345");
}

TEST_F(Counters, FollowATargetThatChangesMeanwhile) {
    user()->getCoinData()->reward(100000, true);
    auto* counter = add(MainCoinItem::create(nullptr));
    user()->getCoinData()->reward(100000, true);
    MainCoinItem::notifyCoinChanged();
    play(0.2f);
    EXPECT_NE(read(counter), "100 000");
    user()->getCoinData()->use(150000, true);
    play(5);
    EXPECT_EQ(read(counter), "50 000");
}

TEST_F(Counters, FitWideNumbers) {
    Texture::setContentScale(2.25f);
    user()->getCoinData()->reward(1234567890, true);
    auto* counter = add(MainCoinItem::create(nullptr));
    float width = 0;
    NodeUtil::TraversalNode(counter, [&width](Node* node) {
        if (dynamic_cast<LMLabelSpriteFrame*>(node)) width = node->getBounds().size.width;
    });
    EXPECT_NEAR(width, px(197), 0.01f);
    Texture::setContentScale(1);
}

TEST_F(Counters, CountDownToTheNextLife) {
    LivesData* lives = user()->getLivesData();
    auto* counter = add(MainLivesItem::create(nullptr, true));
    EXPECT_EQ(read(counter), "5 | Full");
    EXPECT_FALSE(counter->isScheduled("countDown"));

    lives->use();
    MainLivesItem::notifyLivesChanged();
    EXPECT_EQ(read(counter), "4 | 30m00");
    for (int i = 0; i < 61; ++i) Director::step(1);
    EXPECT_EQ(read(counter), "4 | 28m59");
    Clock::advance(1738);
    Director::step(1);
    EXPECT_EQ(read(counter), "5 | Full");
    EXPECT_FALSE(counter->isScheduled("countDown"));

    lives->rewardUnlimited(3725, true);
    MainLivesItem::notifyLivesChanged();
    EXPECT_EQ(read(counter), "U | 1m02m05");
}

TEST_F(Counters, WriteTimes) {
    const struct { double seconds; const char* text; } kTimes[] = {
        {-5, "00m00"}, {59.9, "00m59"}, {3599, "59m59"}, {3600, "1m00m00"}, {3725, "1m02m05"}, {90000, "25m00m00"},
    };
    for (const auto& each : kTimes) EXPECT_EQ(RefillItem::getTimeText(each.seconds), each.text);
}

TEST_F(Counters, ShowTheBatteryFullRefillingAndUnlimited) {
    ScrewBatteryData* battery = user()->getScrewBatteryData();
    auto* counter = add(MainScrewBatteryItem::create(nullptr, true));
    EXPECT_EQ(read(counter), "100g100");
    for (int i = 0; i < 5; ++i) battery->use();
    MainScrewBatteryItem::notifyScrewBatteryChanged();
    EXPECT_EQ(read(counter), "50g100 | 03m00");
    battery->rewardUnlimited(2, true);
    MainScrewBatteryItem::notifyScrewBatteryChanged();
    EXPECT_EQ(read(counter), "00m02");
    EXPECT_FALSE(counter->getScrewBatteryIcon()->isVisible());
    play(2.5f);
    EXPECT_EQ(read(counter), "100g100");            // the unlimited period has filled the battery
    EXPECT_TRUE(counter->getScrewBatteryIcon()->isVisible());
}

TEST_F(Counters, FollowTheLanguage) {
    auto* counter = add(MainLivesItem::create(nullptr, true));
    useLanguage(LMLanguageType::German);
    LMEventCenter::sharedInstance()->postEvent(kNotificationChangeLanguage);
    Director::step(0);
    EXPECT_EQ(read(counter), "5 | Voll");
}

// Reminders

TEST_F(Counters, RemindOfAVideoOnlyWhereThePlayerCanGetMore) {
    user()->setUnlockLevel(100);
    videoCached = true;
    AdVideoCallback::adVideoDidCache(AdVideoPlatform(1));   // tells the game that this device gets videos
    auto* plain = add(MainLivesItem::create(nullptr, true));
    auto* lives = add(MainLivesItem::create(nullptr, false));
    auto* jewels = add(MainJewelItem::create(nullptr, false));
    EXPECT_TRUE(jewels->isDisplayVideoRemind());
    EXPECT_FALSE(lives->isDisplayVideoRemind());            // the lives are full

    user()->getLivesData()->use();
    play(0.6f);
    EXPECT_TRUE(lives->isDisplayVideoRemind());
    EXPECT_FALSE(plain->isDisplayVideoRemind());

    while (user()->getLivesData()->use()) {}
    AdVideoCallback::adVideoDidCache(AdVideoPlatform(1));
    play(0.2f);
    EXPECT_TRUE(plain->isDisplayVideoRemind());

    videoCached = false;
    play(0.6f);
    EXPECT_FALSE(jewels->isDisplayVideoRemind());
    EXPECT_FALSE(lives->isDisplayVideoRemind());

    const RefPtr<Node> kept(jewels);                        // as in a dialog that is shown twice
    jewels->removeFromParent();
    scene->addChild(jewels);
    videoCached = true;
    play(0.6f);
    EXPECT_TRUE(jewels->isDisplayVideoRemind());
}

TEST_F(Counters, KeepLongTimesBesideTheHeart) {
    Texture::setContentScale(2.25f);
    user()->getLivesData()->rewardUnlimited(99 * 3600.0, true);
    auto* counter = add(MainLivesItem::create(nullptr, true));
    const Rect heart = counter->getLifeIcon()->getBounds();
    NodeUtil::TraversalNode(counter, [&](Node* node) {
        if (node->getParent() != counter || !dynamic_cast<LMLabelSpriteFrame*>(node)) return;
        const Rect time = node->getBounds();
        EXPECT_GE(time.origin.x, heart.origin.x + heart.size.width);
        EXPECT_LE(time.origin.x + time.size.width, counter->getContentSize().width);
    });
    Texture::setContentScale(1);
}

}  // namespace
