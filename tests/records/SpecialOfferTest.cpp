#include "store/offers/SpecialOfferData.h"

#include <unistd.h>

#include "tests/records/PurchaseTest.h"

using namespace engine;
using namespace lumaro2d;

// The offers cost 0.99, 1.99, 4.99, 9.99, 19.99, 49.99 and 99.99.
class SpecialOfferTest : public PurchaseTest {
protected:
    static SpecialOfferData* offer() { return user()->getPayData()->getSpecialOfferData(); }

    // Finishes a level. Returns the product that is on offer afterwards, or 0.
    static int finish(int level, int type = 1) {
        user()->getPayData()->checkActiveOffer(play(level, type));
        return offer()->getActiveProductID();
    }

    // Starts the next offer after the previous one is over, for a player whose dearest purchase cost `maxPaid`.
    static int offerNext(float maxPaid) {
        pass(3 * kDay);
        offer()->activeOffer(play(50), maxPaid);
        return offer()->getActiveProductID();
    }

    void buy(int id) {
        auto* transaction = IAPTransaction::create("order " + std::to_string(++orders), IAPProductID(id));
        IAPCallback::purchaseCompleted(transaction);
        IAPCallback::handlePendingTransaction(transaction);
    }

    void setRemoteConfig(const std::string& json) {
        host.settings.remoteConfig = folder.write("remote.json", json);
        FirebaseConfig::updateConfig();
        waitForHost();
        ASSERT_TRUE(FirebaseConfig::isUpdated());
    }

    int orders = 0;
};

TEST_F(SpecialOfferTest, StartsAtLevelsFarApart) {
    EXPECT_EQ(finish(9), 0);
    EXPECT_EQ(finish(30, 2), 0);                            // another kind of level
    EXPECT_EQ(finish(30), 501);
    EXPECT_EQ(finish(100), 501);                            // the first offer still runs
    pass(3 * kDay);
    for (int level : {20, 31, 50, 75}) EXPECT_EQ(finish(level), 0) << level;
    EXPECT_EQ(finish(100), 501);
}

TEST_F(SpecialOfferTest, RunsForTwoDaysOfTheDevicesClock) {
    finish(10);
    EXPECT_EQ(offer()->getActiveProduct(), product(501));
    EXPECT_EQ(offer()->getEndDate(), kNoon + 2 * kDay);
    setBack(kHour);
    EXPECT_EQ(offer()->getLeftTime(), 0);                   // the offer is hidden, but not over
    pass(kHour + 2 * kDay);
    EXPECT_TRUE(offer()->isActive());
    DataManager::saveUserData();
    restart();
    EXPECT_TRUE(offer()->isActive());
    pass(1);
    EXPECT_FALSE(offer()->isActive());
    setBack(kDay);
    EXPECT_FALSE(offer()->isActive());                      // an offer that is over stays over
}

TEST_F(SpecialOfferTest, SellsWhatIsDearerThanEveryPurchaseBefore) {
    const std::pair<float, int> offers[] = {{0, 501},   {0.5f, 502}, {1.99f, 503}, {4.99f, 504},
                                            {20, 506},  {60, 506},   {500, 506}};
    for (const auto& [maxPaid, expected] : offers) EXPECT_EQ(offerNext(maxPaid), expected) << maxPaid;
    buy(506);
    EXPECT_EQ(offerNext(60), 507);
    EXPECT_EQ(offerNext(500), 507);

    useProducts(R"({"ID": 504, "ProductID": "offer4", "PriceUSD": 9.99})");
    EXPECT_EQ(offerNext(5), 504);
    EXPECT_EQ(offerNext(10), 502);                          // nothing dearer is left
    EXPECT_EQ(offer()->getActiveProduct(), nullptr);
}

TEST_F(SpecialOfferTest, WhatIsRefusedFourTimesGetsCheaper) {
    setRemoteConfig(R"({"is_high_value_user": true})");
    EXPECT_EQ(offerNext(0), 502);
    for (int expected : {506, 506, 506, 505, 505}) EXPECT_EQ(offerNext(10), expected);
    EXPECT_EQ(offerNext(0.5f), 501);
    buy(501);
    EXPECT_EQ(offerNext(10), 506);
}

TEST_F(SpecialOfferTest, APurchaseEndsTheOffer) {
    finish(10);
    buy(502);                                               // from the dialog of another offer
    EXPECT_EQ(offer()->getActiveProductID(), 501);
    buy(501);
    EXPECT_FALSE(offer()->isActive());
    restart();
    EXPECT_FALSE(offer()->isActive());
    EXPECT_EQ(finish(50), 503);                             // dearer than both
}

TEST_F(SpecialOfferTest, AnOldRecordGoesOnToTheNextProductOnce) {
    auto* saved = parse(R"({"1": 10, "2": 1700049600, "3": 1700222400, "5": 501})");        // no count of offers yet
    offer()->initWithCoder(LMCoder::getDecodeObject(saved));
    pass(kDay);
    buy(501);
    EXPECT_EQ(offer()->getActiveProductID(), 503);
    EXPECT_EQ(offer()->getLeftTime(), 2 * kDay);
    buy(503);
    EXPECT_EQ(offer()->getActiveProductID(), 0);
}

TEST_F(SpecialOfferTest, OpensByItselfOnceADay) {
    EXPECT_FALSE(offer()->shouldAutoPopup());
    finish(10);
    pass(12 * kHour - 60);
    EXPECT_TRUE(offer()->shouldAutoPopup());
    offer()->didAutoPopup();
    EXPECT_FALSE(offer()->shouldAutoPopup());
    pass(60);                                               // midnight
    EXPECT_TRUE(offer()->shouldAutoPopup());
    offer()->didAutoPopup();
    pass(2 * kDay);
    EXPECT_FALSE(offer()->shouldAutoPopup());
}

// Runs in child processes, as a process reads the device's language only once.
TEST_F(SpecialOfferTest, SomeCountriesGetNeitherOfferNorPiggyBank) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto countOpened = [this](const char* language, const char* isLimited) {
        setenv("LANG", language, 1);
        setRemoteConfig(std::string(R"({"is_limited_purchase": )") + isLimited + "}");
        user()->setUnlockLevel(30);
        piggy()->checkOpen();
        return int(finish(30) != 0) + int(piggy()->isOpen());
    };
    EXPECT_EXIT(_exit(countOpened("ru_RU.UTF-8", "true")), testing::ExitedWithCode(0), "");
    EXPECT_EXIT(_exit(countOpened("ru_RU.UTF-8", "false")), testing::ExitedWithCode(2), "");
    EXPECT_EXIT(_exit(countOpened("de_DE.UTF-8", "true")), testing::ExitedWithCode(2), "");
}
