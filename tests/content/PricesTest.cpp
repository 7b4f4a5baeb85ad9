#include <cmath>
#include <map>

#include "events/dailybonus/DailyBonusCfg.h"
#include "events/roulette/RouletteBonusCfg.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "race/RaceChallengeCfg.h"
#include "race/RaceTypes.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SlotCfg.h"
#include "services/config/GameConstants.h"
#include "services/config/PropCfg.h"
#include "services/save/rewards/Reward.h"
#include "store/iap/IAPProductCfg.h"
#include "store/piggybank/PiggyBankConfig.h"
#include "tests/content/PacksTest.h"

namespace {

class PricesTest : public PacksTest {
protected:
    const IAPProductCfg* getProduct(int id) {
        for (const IAPProductCfg* product : config->getAllIAPProductCfgArray()) {
            if (product->getID() == id) return product;
        }
        ADD_FAILURE() << "no product " << id;
        return config->getAllIAPProductCfgArray().at(0);
    }

    static std::map<int, int> countRewards(const IAPProductCfg* product) {
        std::map<int, int> counts;
        for (const Reward* reward : product->getRewards()) counts[reward->getID()] += reward->getNum();
        return counts;
    }

    static float getJewelsForDollar(const IAPProductCfg* product) {
        return product->getRewardJewels() / product->getPriceInUSD();
    }

    // Expects that the second product costs more, and gives no fewer jewels for a dollar.
    static void expectBetter(const IAPProductCfg* cheap, const IAPProductCfg* dear) {
        EXPECT_LT(cheap->getPriceInUSD(), dear->getPriceInUSD()) << dear->getID();
        EXPECT_LT(cheap->getPriceInRMB(), dear->getPriceInRMB()) << dear->getID();
        EXPECT_LE(getJewelsForDollar(cheap), getJewelsForDollar(dear)) << dear->getID();
    }
};

TEST_F(PricesTest, MoreMoneyBuysMore) {
    for (const int first : {100, 200}) {
        for (int id = first; id < first + 5; ++id) expectBetter(getProduct(id), getProduct(id + 1));
    }
    for (int id = 501; id < 507; ++id) EXPECT_LT(getProduct(id)->getPriceInUSD(), getProduct(id + 1)->getPriceInUSD());
    EXPECT_EQ(getProduct(300)->getUnlimitedLife(), 120);        // its card promises two hours
}

TEST_F(PricesTest, OffersAreAsCheapAsTheySay) {
    for (int id = 501; id <= 507; ++id) {
        const IAPProductCfg* offer = getProduct(id);
        const IAPProductCfg* related = getProduct(offer->getRelatedID());
        const float share = offer->getPriceInUSD() / related->getPriceInUSD();
        EXPECT_EQ(offer->getDiscount(), std::lround(100 - 100 * share)) << id;
        EXPECT_GT(offer->getDiscount(), 0) << id;
        auto counts = countRewards(offer);
        for (const auto& [type, count] : countRewards(related)) EXPECT_GE(counts[type], count) << id << ", " << type;
        EXPECT_TRUE(counts.size() >= 6 && counts.size() <= 8) << id;                    // its card has room for these
    }
}

TEST_F(PricesTest, PiggyBankGrows) {
    const auto& stages = config->getPiggyBankConfig()->getPiggyBankItemCfgs();
    ASSERT_EQ(stages.size(), 3);
    int before = 0;
    for (const PiggyBankItemConfig* stage : stages) {
        EXPECT_LT(stage->getMinJewelNum(), stage->getMaxJewelNum());
        EXPECT_GT(stage->getMaxJewelNum(), before);
        EXPECT_TRUE(getProduct(stage->getProductID())->isPiggyBank());
        before = stage->getMaxJewelNum();
    }
}

TEST_F(PricesTest, LevelsPayForAllRooms) {
    constexpr int kCoinsOfLevel = 200;
    int earned = 0, spent = 0;
    for (int room = 1; room <= kGameTotalRoomNum; ++room) {
        for (const auto& entry : config->getRoomCfg(room)->getSlotCfgs()) spent += entry.second->getPrice();
    }
    earned = kGameTotalLevelNum * kCoinsOfLevel;
    EXPECT_LE(spent, earned);
    EXPECT_GE(spent, earned * 9 / 10);                          // the last room comes near the last level
}

TEST_F(PricesTest, BoostersCostJewels) {
    ASSERT_EQ(config->getAllPropCfgs().size(), 6);
    ASSERT_EQ(config->getAllScrewPropCfgs().size(), 4);
    for (const auto& entry : config->getAllPropCfgs()) EXPECT_GT(entry.second->getPrice(), 0);
}

// Prizes, as many as the dialogs have places for

TEST_F(PricesTest, EachDayHasItsBonus) {
    const auto& days = config->getDailyBonusCfg()->getNewRewards();
    ASSERT_EQ(days.size(), 7u);
    for (const auto& [day, rewards] : days) EXPECT_EQ(rewards.size(), day == 7 ? 2u : 1u) << day;
    for (const int claim : {8, 15, 22, 30}) {
        EXPECT_FALSE(config->getDailyBonusCfg()->getMonthRewards().at(claim).empty()) << claim;
    }
}

TEST_F(PricesTest, WheelHasTenSectors) {
    const auto* wheel = config->getRouletteBonusCfg();
    ASSERT_EQ(wheel->getAllRouletteBonusRewards().size(), 10u);
    for (const auto& [sector, rewards] : wheel->getAllRouletteBonusRewards()) {
        EXPECT_EQ(rewards.size() > 1, sector == 1) << sector;
        EXPECT_GT(wheel->getRouletteBonusWeight(sector - 1), 0) << sector;
    }
    EXPECT_FALSE(wheel->getBigRouletteBonusReward().empty());
}

TEST_F(PricesTest, TreasureBoxesNeedMoreAndMoreKeys) {
    const auto* treasure = config->getTreasureChallengeCfg();
    int keys = 0;
    for (const TCBoxCfg* box : treasure->getBoxCfgs()) {
        EXPECT_GT(box->getKeyNum(), keys);
        keys = box->getKeyNum();
        EXPECT_GT(box->getRewardMedal(), 0);
        EXPECT_TRUE(box->getRewards().size() == 2 || box->getRewards().size() == 3) << box->getBoxID();
    }
    EXPECT_EQ(treasure->getCupCfgs().size(), 6);
}

TEST_F(PricesTest, RacesHaveRoundsWithPrizes) {
    const auto* races = config->getRaceChallngeCfg();
    const std::map<RaceChallengeType, std::vector<int>> wanted = {{kRaceAirship, {3, 5, 8}}, {kRaceMotor, {5, 8}}};
    for (const auto& [type, levels] : wanted) {
        ASSERT_TRUE(races->getRaceCfg(type));
        const auto& rounds = races->getRaceCfg(type)->getRaceRoundCfgs();
        ASSERT_EQ(rounds.size(), static_cast<int>(levels.size()));
        for (int i = 0; i < rounds.size(); ++i) {
            EXPECT_EQ(rounds.at(i)->getLevels(), levels[i]);
            EXPECT_TRUE(rounds.at(i)->getRewardBox(1));
        }
    }
}

}  // namespace
