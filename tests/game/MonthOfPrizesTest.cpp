#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <vector>

#include "app/mainscreen/MainScene.h"
#include "desktop/host/HttpServer.h"
#include "engine/base/Clock.h"
#include "engine/platform/InputQueue.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "events/dailybonus/DailyBonusCfg.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "events/dailybonus/screen/DailyBonusCellNode.h"
#include "events/roulette/RouletteBonusCfg.h"
#include "events/roulette/RouletteData.h"
#include "events/roulette/screen/RouletteAlert.h"
#include "framework/date/LMDateOnline.h"
#include "services/config/DataConfig.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/framework/Device.h"
#include "tests/game/EventTest.h"
#include "tests/game/Player.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// A player who comes every day, claims the day's bonus and spins the wheel, each in the dialog that opens by itself.
class MonthOfPrizesTest : public EventTest {
protected:
    static constexpr int kLevel = 60;               // races open at a higher level
    static constexpr int kSpinsADay = 5;

    static constexpr int kJackpot = 1;

    // Enters the main screen, which opens its dialogs, and waits for this one.
    template <class Dialog>
    static void open() {
        enter(MainScene::mainRoom(kSourceStart, nullptr));
        for (int i = 0; i < 40 && !find<Dialog>() && !isFree(); ++i) pressBack();
        ASSERT_TRUE(find<Dialog>());
    }

    static DailyBonusData* bonus() { return Player::data()->getDailyBonusData(); }
    static RouletteData* wheel() { return Player::data()->getRouletteData(); }

    static bool shows(const Sprite* sprite, const std::string& frameName) {
        const SpriteFrame* frame = SpriteFrameCache::getFrame(frameName);
        const SpriteFrame* shown = sprite->getSpriteFrame();
        return frame && shown && shown->getTexture() == frame->getTexture() &&
               shown->getTexCoord({0, 0}) == frame->getTexCoord({0, 0});
    }

    // The day that is highlighted in the dialog, or 0.
    static int getHighlightedDay() {
        int day = 0;
        NodeUtil::TraversalNode(find<DailyBonusAlert>(), [&day](Node* node) {
            auto* cell = dynamic_cast<DailyBonusCellNode*>(node);
            NodeUtil::TraversalNode(cell, [&](Node* part) {
                const auto* cover = dynamic_cast<Sprite*>(part);
                if (!cover) return;
                if (shows(cover, "DailyBonusAlert/cover_today.png") || shows(cover, "DailyBonusAlert/cover_big_today.png")) {
                    EXPECT_EQ(day, 0) << "two days shine";
                    day = cell->getDay();
                }
            });
        });
        return day;
    }

    static RewardCounts add(RewardCounts sum, const RewardCounts& more) {
        for (const auto& [type, number] : more) sum[type] += number;
        return sum;
    }

    static void claimDay(const std::function<void()>& claim) {
        wait(1);
        const int day = getHighlightedDay(), claims = bonus()->getMonthlyBonusDay();
        const auto* cfg = DataConfig::shareInstance()->getDailyBonusCfg();
        const RewardCounts promised =
            add(bonus()->getDailyBonusReward(day), cfg->getMonthRewardsSpecificDay(claims % kMonthlyGift_Day4 + 1));
        const RewardCounts before = count();
        claim();
        for (int i = 0; i < 30 && find<DailyBonusAlert>(); ++i) tapMiddle();
        EXPECT_FALSE(find<DailyBonusAlert>()) << "day " << day << " claim " << claims + 1;
        wait(1);
        EXPECT_EQ(getGain(before), promised) << "day " << day;
        EXPECT_EQ(bonus()->getDailyBonusIndex(), day + 1);
    }

    // The sector whose prize is nearest to the wheel's needle.
    static int getSectorUnderNeedle() {
        Vec2 needle;
        std::map<float, int> sectors;                           // sectors by their distance from the needle
        const auto getPlace = [](const Sprite* sprite) {        // the middle of what is drawn
            if (!sprite->getSpriteFrame()) return sprite->toWorld({});
            const Rect drawn = sprite->getSpriteFrame()->getTrimmedRect();
            return sprite->toWorld(drawn.origin + Vec2(drawn.size.width, drawn.size.height) / 2.0f);
        };
        const auto visit = [](const auto& see) {
            NodeUtil::TraversalNode(find<RouletteAlert>(), [&](Node* node) {
                if (const auto* sprite = dynamic_cast<Sprite*>(node)) see(sprite);
            });
        };
        visit([&](const Sprite* sprite) { if (shows(sprite, "RouletteAlert/needle.png")) needle = getPlace(sprite); });
        visit([&](const Sprite* sprite) {
            if (sprite->getTag() >= 1 && sprite->getTag() <= 10) sectors[glm::distance(getPlace(sprite), needle)] = sprite->getTag();
        });
        return sectors.empty() ? 0 : sectors.begin()->second;
    }

    // Spins the wheel and taps its prizes away. Returns the sector that has won.
    static int spin() {
        const bool opensBox = wheel()->getFinishedCount() == kSpinsADay - 1;
        RewardCounts box;
        if (opensBox) for (const auto& [type, number] : wheel()->getBigRouletteBonusReward()) box[type] = number;
        const RewardCounts before = count();
        tap(findButton("Spin"));
        int sector = 0;
        for (int taps = 0; taps < (opensBox ? 2 : 1); ++taps) {
            for (int i = 0; i < 40 && !canRead("Tap to continue"); ++i) wait(0.5);
            if (taps == 0) sector = getSectorUnderNeedle();
            tapMiddle();
        }
        wait(1);
        const RewardCounts gain = getGain(before);
        const RewardCounts prize = DataConfig::shareInstance()->getRouletteBonusCfg()->getRouletteBonusReward(sector);
        bool isPaid = gain == add(prize, box);
        if (prize.size() > 1) {                                 // the jackpot, which pays one of its prizes
            isPaid = std::any_of(prize.begin(), prize.end(), [&](const auto& one) { return gain == add({one}, box); });
        }
        EXPECT_TRUE(isPaid) << "sector " << sector << " paid " << testing::PrintToString(gain);
        return sector;
    }

    static void playWheel(std::set<int>& sectors) {
        for (int spins = 0; spins < kSpinsADay; ++spins) {
            wait(1.5);
            sectors.insert(spin());
            Clock::advance(300);                                // the pause between two spins
        }
        EXPECT_FALSE(findButton("Spin"));
        pressBack();
        wait(0.5);
        EXPECT_FALSE(find<RouletteAlert>());
    }
};

TEST_F(MonthOfPrizesTest, TheHighlightedDayIsPaid) {
    constexpr int kHalf = 16;
    for (const int claims : {kHalf, 2}) {                       // a new month begins during the second half
        play([&] {
            begin(kLevel, false);
            for (int day = 0; day < kHalf; ++day) {
                open<DailyBonusAlert>();
                claimDay([day] { day % 2 ? tap(findButton("Claim")) : pressBack(); });      // closing claims, too
                Clock::advance(kDay);
            }
            EXPECT_EQ(bonus()->getMonthlyBonusDay(), claims);
            expectFree("after half a month");
        });
        now += kHalf * kDay;
    }
}

// The day comes from a time server, whose answer may be late or never come. Changing the device's clock has no effect.
TEST_F(MonthOfPrizesTest, OnlyTheServersDayCounts) {
    const auto ask = [] {
        tap(findButton("Try again"));
        runFramesUntil([] { return !LMDateOnline::isUpdating(); });
        wait(0.3);
    };
    play([&] {
        launch();
        LMDateOnline::setServers({""});
        load();
        Player::data()->setUnlockLevel(kLevel);
        host->settings.hasVideos = false;
        enter(MainScene::mainRoom(kSourceStart, nullptr));
        expectFree("without the server's time");
        const RewardCounts before = count();
        pressMainButton(kButtonDailyBonus);
        wait(1);
        ask();
        EXPECT_EQ(getHighlightedDay(), 0);
        pressBack();
        expectFree("with nothing to claim");
        EXPECT_EQ(getGain(before), RewardCounts());

        pressMainButton(kButtonDailyBonus);
        wait(1);
        const auto milliseconds = static_cast<int64_t>(Clock::now() * 1000);
        const HttpServer server([milliseconds](const std::string&) {
            return HttpServer::Reply{R"({"servertimestamp": )" + std::to_string(milliseconds) + "}"};
        });
        LMDateOnline::setServers({"http://" + server.getAddress()});
        ask();
        claimDay([] {                                           // one answer comes while the finger is down, one during the claim
            const Vec2 place = getMiddle(findButton("Claim"));
            InputQueue::touch(InputQueue::Phase::Began, 0, place);
            wait(0.05);
            LMDateOnline::updateServerTime(20);
            runFramesUntil([] { return !LMDateOnline::isUpdating(); });
            InputQueue::touch(InputQueue::Phase::Ended, 0, place);
            LMDateOnline::updateServerTime(20);
        });
        for (const double days : {1.0, 3.0, -5.0}) {
            Clock::freeze(Clock::now() + days * kDay);
            pressMainButton(kButtonDailyBonus);
            wait(1);
            EXPECT_EQ(getHighlightedDay(), 0) << days;
            pressBack();
            expectFree("on another day of the device");
        }
    });
}

TEST_F(MonthOfPrizesTest, TheWheelStopsAtWhatItPays) {
    play([&] {
        begin(kLevel);
        std::set<int> sectors;
        for (int day = 0; day < 3 || !sectors.count(kJackpot); ++day) {
            Player::claimDailyBonus();
            open<RouletteAlert>();
            playWheel(sectors);
            Clock::advance(kDay);
        }
        expectFree("after the wheel");
    });
}

TEST_F(MonthOfPrizesTest, TheWheelPaysAPrizeWithoutAPicture) {
    play([&] {
        begin(kLevel);
        Player::claimDailyBonus();
        open<RouletteAlert>();
        std::vector<Node*> pictures;
        NodeUtil::TraversalNode(find<RouletteAlert>(), [&pictures](Node* node) {
            if (node->getTag() >= 1 && node->getTag() <= 10) pictures.push_back(node);
        });
        ASSERT_EQ(pictures.size(), 10);
        for (Node* picture : pictures) {
            Sprite* empty = Sprite::create();
            empty->setTag(picture->getTag());
            empty->setPosition(picture->getPosition());
            picture->getParent()->addChild(empty);
            picture->removeFromParent();
        }
        wait(1.5);
        spin();
        pressBack();
        expectFree("after such a prize");
    });
}
}  // namespace
