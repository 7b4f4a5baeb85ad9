#include "store/offers/SpecialOfferData.h"
#include "tests/records/PurchaseTest.h"

using namespace engine;

// A player who wins three levels a day, buys what there is, closes the game at any time and changes the device's
// clock. Every delivery is reported to the analytics, so the sum of the reported jewels must be what the player has.
class PurchaseMonthsTest : public PurchaseTest {
protected:
    static bool chance(int percent) { return Random::between(1, 100) <= percent; }
    static SpecialOfferData* offer() { return user()->getPayData()->getSpecialOfferData(); }

    void startGame() {
        if (chance(50)) restart();
        IAPManager::sharedInstance()->init();
        deliverPending();
        piggy()->checkOpen();
    }

    void winLevel() {
        const bool wasActive = offer()->isActive();
        user()->setUnlockLevel(++level + 1);
        user()->getPayData()->checkActiveOffer(play(level));
        piggy()->collectJewel(10);
        DataManager::saveDataManager();
        offersStarted += !wasActive && offer()->isActive();
        EXPECT_LE(offer()->getLeftTime(), 2 * kDay);
    }

    // The store may repeat its report, and the game may close before the delivery.
    void buy(IAPProduct* product) {
        const std::string order = "order " + std::to_string(++orders);
        for (int report = chance(20) ? 2 : 1; report > 0; --report) {
            IAPManager_Android::purchaseCompleted(product->getProductIdentifier(), order, 1, false);
        }
        if (chance(50)) deliverPending();
    }

    void countDeliveries() {
        for (const std::string& call : takeCalls("Analysis/ThinkingAnalytics/TAManager")) {
            if (call.starts_with("pay ")) ++deliveries;
            else jewelsPaid += std::stoi(call.substr(call.rfind(' ')));
        }
    }

    int level = 0, orders = 0, deliveries = 0, jewelsPaid = 0, offersStarted = 0;
};

TEST_F(PurchaseMonthsTest, NothingIsPaidTwiceLostOrLocked) {
    for (int day = 0; day < 240 && !HasFailure(); ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        if (chance(10)) setDeviceClock(Clock::now() + Random::between(-3, 3) * kDay);
        startGame();
        for (int i = 0; i < 3; ++i) winLevel();
        if (chance(20)) buy(product(100));
        if (piggy()->canPurchasePiggyBank() && chance(20)) buy(piggy()->getCurrentPiggyBankProduct());
        if (offer()->isActive() && chance(20)) buy(offer()->getActiveProduct());
        countDeliveries();
        EXPECT_EQ(jewels(), jewelsPaid);
        EXPECT_EQ(deliveries + countPending(), orders);
        pass(Random::between(20, 28) * kHour);
    }
    EXPECT_GT(orders, 60);
    EXPECT_GT(offersStarted, 10);                           // one each at levels 10, 50, 100 and so on
    EXPECT_EQ(piggy()->getPiggyStage(), 3);
}
