#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Director.h"
#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallenge.h"
#include "level/model/data/GameData.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "services/ads/AdManager.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/offers/SpecialOfferData.h"
#include "store/piggybank/PiggyBankData.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"

using namespace engine;

namespace {
class DayTest : public GameTest {
protected:
    void startDay() {
        start();
        openMainScreen();
    }

    // Opens the main screen and loads a video.
    void openMainScreen() {
        waitForServices();
        Player::runMainScreenStartup();
        AdManager::prepareAdVideo();
        wait(1.2);
    }

    static int getJewels(int product) {
        return IAPManager::sharedInstance()->getProduct(IAPProductID(product))->getRewardDiamonds();
    }

    static SpecialOfferData* getOffer() { return Player::data()->getPayData()->getSpecialOfferData(); }
};
}  // namespace

TEST_F(DayTest, IsSavedExactlyOnceWhenTheProcessIsKilled) {
    playUntilKilled([&] {
        startDay();
        UserData* user = Player::data();
        user->setUnlockLevel(81);
        user->getPropData(kBoostSpiralCandy)->addNumber(2);
        Player::race();

        GameData* won = Player::startLevel(81, {kBoostSpiralCandy});
        EXPECT_GT(won->getMoves(), 0);
        Player::move(won);
        Player::win(won, 7);
        int coins = GameData::kNormalLevelRewardCoin, jewels = GameData::kNormalLevelRewardJewel + 7;
        EXPECT_EQ(Player::lives(), 5);
        EXPECT_EQ(user->getPropData(kBoostSpiralCandy)->getNumber(), 1);

        GameData* lost = Player::startLevel(82);
        Player::move(lost);
        Player::lose(lost);
        Player::leave(Player::startLevel(82));
        EXPECT_EQ(Player::lives(), 3);
        Player::runMainScreenStartup();
        EXPECT_EQ(Player::lives(), 4) << "the life of the level that was left comes back";

        user->getCoinData()->reward(5000, true);
        coins += 5000;
        while (const int price = Player::furnish()) coins -= price;
        EXPECT_EQ(Player::coins(), coins);

        EXPECT_TRUE(getOffer()->isActive());
        for (int product : {int(kIAPProductFirstJewels), int(getOffer()->getActiveProductID())}) {
            Player::buy(IAPProductID(product));
            EXPECT_EQ(Player::runMainScreenStartup(), 1);
            jewels += getJewels(product);
        }
        EXPECT_EQ(Player::jewels(), jewels);
        EXPECT_FALSE(getOffer()->isActive());

        EXPECT_TRUE(Player::claimDailyBonus());
        EXPECT_FALSE(Player::claimDailyBonus());
        EXPECT_TRUE(Player::spinWheel());
        EXPECT_FALSE(Player::spinWheel()) << "the next one is some minutes away";

        // The game is killed right after the store's answer.
        Player::buy(kIAPProductFirstJewels);
        DataManager::saveDataManager();
        note(Player::describe());
    });

    now += 60;
    playUntilKilled([&] {
        start();
        EXPECT_EQ(Player::describe(), readNote());
        const int jewels = Player::jewels();
        EXPECT_EQ(Player::runMainScreenStartup(), 1);
        EXPECT_EQ(Player::jewels(), jewels + getJewels(kIAPProductFirstJewels));
        note(std::to_string(Player::jewels()));
    });

    now += kDay;
    play([&] {
        startDay();
        EXPECT_EQ(std::to_string(Player::jewels()), readNote());
        EXPECT_EQ(Player::lives(), 5);
        EXPECT_TRUE(Player::claimDailyBonus());
        EXPECT_TRUE(Player::spinWheel());

        // The opponents have won levels in the meantime.
        auto* round = Player::data()->getRaceChallenge()->getRaceRound();
        round->checkLevelProgress();
        int levels = 0;
        for (const auto& [id, racer] : round->getRacePlayers()) levels += racer->getLevels();
        EXPECT_EQ(round->getRacePlayerYou()->getLevels(), 1);
        EXPECT_GT(levels, 1);
    });
}

// A player plays levels, furnishes rooms, claims prizes, races and buys at random for two weeks. Each day begins with
// what was saved on the day before.
TEST_F(DayTest, BeginsAsTheDayBeforeEnded) {
    const std::vector<std::function<void()>> activities = {
        [] {
            GameData* play = Player::startLevel(Player::data()->getUnlockLevel(), {kBoostSpiralCandy});
            if (!play) return;
            Player::move(play);
            Player::win(play, Random::between(0, 30));
        },
        [] {
            GameData* play = Player::startLevel(Player::data()->getUnlockLevel());
            if (!play) return;
            if (Random::between(0, 1)) return Player::leave(play);
            Player::move(play);
            Player::lose(play);
        },
        [] { while (Player::furnish() > 0) {} },
        [] { Player::openRoomBox(); },
        [] { Player::claimDailyBonus(); },
        [] { Player::spinWheel(); },
        [] { Player::race(); },
        [] { Player::runMainScreenStartup(); },
        [] { Player::buy(IAPProductID(Random::between(kIAPProductFirstPack, kIAPProductLastPack))); },
        [] { if (getOffer()->isActive()) Player::buy(getOffer()->getActiveProductID()); },
        [] {
            auto* piggy = Player::data()->getPiggyBankData();
            if (piggy->canPurchasePiggyBank()) Player::buy(piggy->getCurrentPiggyBankProduct()->getID());
        },
        [] { Clock::advance(Random::between(60, 3600)); },
        [] { DataConfig::shareInstance()->decrypt(); },         // replaces the configuration during play
    };
    play([&] {
        start();
        Player::data()->setUnlockLevel(70);
        DataManager::saveDataManager();
        note(Player::describe());
    });
    for (int day = 0; day < 14 && !HasFailure(); ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        now += kDay;
        playUntilKilled([&] {
            start();
            EXPECT_EQ(Player::describe(), readNote());
            openMainScreen();
            Random::seed(day);
            for (int i = 0; i < 40; ++i) {
                activities[Random::between(0, int(activities.size()) - 1)]();
                Director::step(0);
            }
            DataManager::saveDataManager();
            note(Player::describe());
        });
    }
}

TEST_F(DayTest, GoesOnWithTreasuresAfterTheLastLevel) {
    play([&] {
        startDay();
        Player::data()->setUnlockLevel(kGameTotalLevelNum);
        Player::win(Player::startLevel(kGameTotalLevelNum));
        Player::data()->getTreasureChallenge()->checkOpen();
        DataManager::saveDataManager();
        note("0");
    });
    constexpr int kRounds = 6;
    for (int round = 1; round <= kRounds; ++round) {
        playUntilKilled([&] {
            startDay();
            auto* treasure = Player::data()->getTreasureChallenge();
            EXPECT_TRUE(treasure->isOpenAndActive());
            EXPECT_EQ(treasure->getRound(), round);
            GameData* play = Player::startTreasureLevel();
            EXPECT_FALSE(play->getAllGamePages().empty());
            Player::move(play);
            Player::win(play);

            if (!treasure->isBoxFinished()) return;
            note(std::to_string(std::stoi(readNote()) + treasure->getBoxData()->getKeyNum()));
            Player::data()->addRewards(treasure->getBoxData()->getRewards(), 1, true);
            treasure->enterNextBox();
            treasure->save(true);
            DataManager::saveUserData();
        });
    }
    play([&] {
        start();
        auto* treasure = Player::data()->getTreasureChallenge();
        const int used = std::stoi(readNote());
        EXPECT_GT(used, 0);
        EXPECT_EQ(treasure->getKeyNum() + used, kRounds);
        EXPECT_EQ(treasure->getMedalNum(), kRounds);
    });
}
