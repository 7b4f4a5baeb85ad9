#include "ui/labels/TreasureCountdown.h"

#include "engine/base/Clock.h"
#include "framework/resolution/Px.h"
#include "tests/ui/OwnAssets.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/labels/LocalizedTime.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr double kNow = 1700000000;

class Countdowns : public ToolkitStage {
protected:
    Countdowns() {
        Clock::freeze(kNow);
        assets.writeTexts("En", {{"Common.Finished", "Finished"}});
        assets.writeTexts("Ru", {{"Common.Finished", "Завершено"}});
    }
    ~Countdowns() override { Clock::unfreeze(); }

    TreasureCountdown* show(double secondsLeft, float maxWidth = 500) {
        TreasureCountdown* countdown = TreasureCountdown::create(kNow + secondsLeft, 55, maxWidth, {});
        scene->addChild(countdown);
        return countdown;
    }

    // The texts that can be seen, from left to right.
    static std::string read(const Node* node) {
        std::string text;
        for (const Node* child : node->getChildren()) {
            if (!child->isVisible()) continue;
            const auto* label = dynamic_cast<const Label*>(child);
            const std::string part = label ? label->getString() : read(child);
            text += (text.empty() || part.empty() ? "" : " ") + part;
        }
        return text;
    }

    OwnAssets assets;
};
}  // namespace

TEST_F(Countdowns, TheRestIsShownInItsLargestUnits) {
    const std::pair<double, const char*> cases[] = {
        {-5, "Finished"}, {0, "Finished"}, {0.5, "00:00"}, {3599, "59:59"}, {3661, "01:01:01"}, {86399, "23:59:59"},
        {86400, "1 day"}, {90000, "1 d 1 h"}, {3 * 86400, "3 days"},
    };
    for (const auto& [left, text] : cases) EXPECT_EQ(read(show(left)), text) << left;

    TreasureCountdown* one = show(0);                   // the same node goes through all of them
    for (const auto& [left, text] : cases) {
        one->setEndDateAndUpdate(kNow + left);
        EXPECT_EQ(read(one), text) << left;
    }
}

TEST_F(Countdowns, ItTicksOnceASecondUntilTheEnd) {
    TreasureCountdown* countdown = show(100);
    Director::step(1);
    EXPECT_EQ(read(countdown), "01:40");
    countdown->setEndDate(kNow + 4.5);
    Director::step(1);
    EXPECT_EQ(read(countdown), "00:02");
    Director::step(1);
    Director::step(1);
    EXPECT_EQ(read(countdown), "00:00");
    Director::step(1);
    EXPECT_EQ(read(countdown), "Finished");
    countdown->setEndDateAndUpdate(kNow + 100);
    const std::string shown = read(countdown);
    Director::step(1);
    EXPECT_EQ(read(countdown), shown);

    const RefPtr<TreasureCountdown> kept(countdown);    // it goes on when it is removed and added again
    countdown->startUpdateTime();
    countdown->removeFromParent();
    scene->addChild(countdown);
    countdown->startUpdateTime();
    Director::step(1);
    EXPECT_NE(read(countdown), shown);
}

TEST_F(Countdowns, DaysFitTheirWidth) {
    const auto getDays = [](TreasureCountdown* countdown) { return countdown->getChildren().at(0); };
    const auto getWidth = [](const Node* days) {
        const auto edge = [days](int index, float side) {
            const Node* label = days->getChildren().at(index);
            return label->getPosition().x + side * label->getContentSize().width / 2;
        };
        return (edge(days->getChildrenCount() - 1, 1) - edge(0, -1)) * days->getScale();
    };
    EXPECT_EQ(getDays(show(90000))->getScale(), 1);
    EXPECT_NEAR(getWidth(getDays(show(90000, 60))), 60, 0.1f);
    EXPECT_NEAR(getWidth(getDays(show(86400, 60))), 60, px(8));
}

TEST_F(Countdowns, TheLastWordIsSmallerInRussian) {
    const auto getSize = [this] {
        return dynamic_cast<Label*>(show(0)->getChildren().at(0))->getFontConfig().size;
    };
    EXPECT_FLOAT_EQ(getSize(), 55);
    useLanguage(LMLanguageType::Russian);
    EXPECT_FLOAT_EQ(getSize(), 38);
}

TEST_F(Countdowns, UnitsInPicturesAreSpacedAsTheLanguageWantsIt) {
    LMSpriteFrameLoader sheets;
    sheets.load("MainMenuLayer/TopInfoNode", LMTextureFormat::PvrCcz);
    const std::string prefix = "TopInfoNode/CoinNum/";                      // this sheet has no pictures of the units
    const auto getWidth = [](const Node* node) { return node->getContentSize().width; };

    LocalizedTime* time = LocalizedTime::createWithDaysHours("2", "5", prefix, true);
    const float digits = getWidth(time->getChildren().at(0)) + getWidth(time->getChildren().at(2));
    EXPECT_GT(digits, 0);
    EXPECT_FLOAT_EQ(getWidth(time), digits + px(20) + 3 * px(5));
    EXPECT_FLOAT_EQ(getWidth(LocalizedTime::createWithDaysHours("2", "5", prefix, false)),
                    digits + px(20) + 3 * px(5) + 2 * px(20));
    time->updateWithHours("");
    EXPECT_LT(getWidth(time), digits);
    time->updateWithHours("5");
    EXPECT_FLOAT_EQ(getWidth(time), digits + px(20) + 3 * px(5));
    useLanguage(LMLanguageType::Japanese);
    time->sortItems();
    EXPECT_FLOAT_EQ(getWidth(time), digits + 3 * px(5));
}
