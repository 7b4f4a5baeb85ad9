#include "store/piggybank/PiggyBankData.h"

#include "store/piggybank/PiggyPurchaseData.h"
#include "tests/records/PurchaseTest.h"

using namespace engine;
using namespace lumaro2d;

// A piggy bank collects won jewels until the player buys them. In stage 1 each won jewel counts twice. The bank can be
// bought from 100 jewels on and holds 300.
class PiggyBankTest : public PurchaseTest {
protected:
    PiggyBankTest() {
        user()->setUnlockLevel(PiggyBankData::kUnlockLevelID);
        piggy()->checkOpen();
        piggy()->didAutoPopup();
    }

    // Collects the jewels of a win. True when the bank then asks for its dialog.
    static bool winAsksForDialog(int jewels) {
        piggy()->collectJewel(jewels);
        const bool asks = piggy()->shouldAutoPopup();
        piggy()->didAutoPopup();
        return asks;
    }

    // Buys a piggy bank and returns what the order pays. The transaction owns the result.
    PiggyPurchaseData* buy(int id, int quantity = 1) {
        bought = IAPTransaction::create("order " + std::to_string(++orders), IAPProductID(id));
        bought->setQuantity(quantity);
        IAPCallback::purchaseCompleted(bought);
        IAPCallback::handlePendingTransaction(bought);
        return dynamic_cast<PiggyPurchaseData*>(bought->getUserObject());
    }

    RefPtr<IAPTransaction> bought;
    int orders = 0;
};

TEST_F(PiggyBankTest, OpensAtItsLevelAndShowsItselfOnce) {
    useProducts(kProducts);                                 // a new player
    piggy()->collectJewel(50);
    user()->setUnlockLevel(19);
    piggy()->checkOpen();
    EXPECT_FALSE(piggy()->isOpen());
    EXPECT_EQ(piggy()->getCollectedNum(), 0);

    user()->setUnlockLevel(20);
    piggy()->checkOpen();
    EXPECT_TRUE(piggy()->isOpen());
    EXPECT_TRUE(piggy()->shouldAutoPopup());
    piggy()->didAutoPopup();
    piggy()->checkOpen();
    EXPECT_FALSE(piggy()->shouldAutoPopup());
}

TEST_F(PiggyBankTest, AsksForItsDialogOnceADayAndWhenItGetsFull) {
    EXPECT_FALSE(winAsksForDialog(45));
    EXPECT_FALSE(piggy()->canPurchasePiggyBank());
    EXPECT_TRUE(winAsksForDialog(10));                      // 110 can be bought
    EXPECT_TRUE(piggy()->canPurchasePiggyBank());
    EXPECT_FALSE(winAsksForDialog(10));
    pass(12 * kHour);                                       // midnight
    EXPECT_TRUE(winAsksForDialog(10));
    EXPECT_EQ(piggy()->getCollectedNum(), 150);

    EXPECT_TRUE(winAsksForDialog(100));
    EXPECT_TRUE(piggy()->isFull());
    EXPECT_EQ(piggy()->getCollectedNum(), 300);
    piggy()->save(true);
    EXPECT_FALSE(winAsksForDialog(100));
    EXPECT_EQ(piggy()->getCollectedNum(), 300);
    EXPECT_FALSE(piggy()->isCoderNeed());

    setBack(3 * kDay);                                      // the player sets the clock back, which is another day, too
    EXPECT_TRUE(winAsksForDialog(1));
}

TEST_F(PiggyBankTest, AFullBankShowsItselfThreeTimesADay) {
    for (int day = 0; day < 2; ++day) {
        for (int showing = 0; showing < 3; ++showing) {
            EXPECT_TRUE(piggy()->shouldShowFullCollectAni());
            piggy()->didShowFullCollectAni();
            piggy()->save(true);
            restart();
        }
        EXPECT_FALSE(piggy()->shouldShowFullCollectAni());
        pass(kDay);
    }
}

TEST_F(PiggyBankTest, CountersFollowWhatWasSaved) {
    piggy()->collectJewel(20);
    EXPECT_FALSE(piggy()->isSynedItem());
    piggy()->synCollectedNumItem();
    EXPECT_EQ(piggy()->getCollectedNumDisplayItem(), 40);
    EXPECT_FALSE(piggy()->isSynedAlert());
    piggy()->save(true);
    restart();
    EXPECT_TRUE(piggy()->isSynedAlert());
    EXPECT_EQ(piggy()->getCollectedNumDisplayAlert(), 40);
}

TEST_F(PiggyBankTest, EachPurchaseLeadsToTheNextStage) {
    struct Stage { int product, earned, paid, head, frame, nextStage; };
    const Stage stages[] = {{401, 25, 100, 7, 0, 2},        // 50 were collected, but the minimum is 100
                            {402, 500, 600, 8, 0, 3},
                            {403, 150, 600, 9, 102, 3},
                            {403, 500, 900, 0, 0, 3}};      // the last stage repeats, its prizes don't
    int total = 0;
    for (const Stage& stage : stages) {
        SCOPED_TRACE(stage.product);
        piggy()->collectJewel(stage.earned);
        EXPECT_EQ(piggy()->getCurrentPiggyBankProduct(), product(stage.product));
        auto* purchase = buy(stage.product);
        ASSERT_NE(purchase, nullptr);
        EXPECT_EQ(purchase->getRewardJewels(), stage.paid);
        EXPECT_EQ(purchase->getUnlockHeadType(), stage.head);
        EXPECT_EQ(purchase->getUnlockHeadFrameType(), stage.frame);
        EXPECT_EQ(jewels(), total += stage.paid);

        restart();
        EXPECT_EQ(piggy()->getPiggyStage(), stage.nextStage);
        EXPECT_EQ(piggy()->getCollectedNum(), 0);
        EXPECT_FALSE(piggy()->isOpen());
        piggy()->checkOpen();
        EXPECT_FALSE(piggy()->shouldAutoPopup());
    }
    EXPECT_TRUE(user()->getProfileData()->isHeadFrameUnlocked(102));
}

TEST_F(PiggyBankTest, AnOrderOfAnEarlierStageLeavesTheBankAlone) {
    buy(401);
    piggy()->checkOpen();
    piggy()->collectJewel(50);
    host.takeCalls();
    auto* purchase = buy(401, 2);
    EXPECT_EQ(purchase->getPiggyStage(), 1);
    EXPECT_EQ(purchase->getUnlockHeadType(), 0);
    EXPECT_EQ(takeCalls("Analysis/ThinkingAnalytics/TAManager"),
              (Texts{"pay 401 false 5.98 20 0 0 0 100 200", "diamondChanged false 0 10 200"}));
    EXPECT_EQ(piggy()->getPiggyStage(), 2);
    EXPECT_EQ(piggy()->getCollectedNum(), 150);
}

TEST_F(PiggyBankTest, KeepsItsJewelsWhenANewVersionHoldsLess) {
    DataConfig::shareInstance()->parsePiggyBankConfig(nullptr);
    piggy()->collectJewel(310);                                 // more than the bank of the new version holds
    DataManager::sharedInstance()->saveDataManager();
    useProducts(kProducts);
    piggy()->collectJewel(1);
    EXPECT_TRUE(piggy()->isFull());
    EXPECT_EQ(buy(401)->getRewardJewels(), 310);
}

TEST_F(PiggyBankTest, WithoutItsConfigurationItStillSaves) {
    DataConfig::shareInstance()->parsePiggyBankConfig(nullptr);
    EXPECT_FALSE(winAsksForDialog(5000));
    EXPECT_EQ(piggy()->getCollectedNum(), 5000);
    EXPECT_FALSE(piggy()->canPurchasePiggyBank());
    EXPECT_FALSE(piggy()->isFull());
    EXPECT_EQ(piggy()->getCurrentPiggyBankProduct(), nullptr);
}
