#include "tests/records/PurchaseTest.h"

#include "engine/platform/JavaBridge.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/values/LMArray.h"
#include "services/analytics/TAEventPay.h"
#include "services/save/LivesData.h"
#include "services/save/PropData.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

extern "C" JNIEXPORT void JNICALL Java_IAP_IAPManager_jniUpdateAllPricesSuccess(JNIEnv*, jclass, jobjectArray,
                                                                                jobjectArray);

static constexpr const char* kStore = "IAP/IAPManager";
static constexpr const char* kAnalytics = "Analysis/ThinkingAnalytics/TAManager";

// Products

TEST_F(PurchaseTest, AProductSaysWhatItDelivers) {
    const auto read = [](const char* rewards) {
        return IAPProductCfg::create(parse(std::string(R"({"ID": "401", "Rewards": )") + rewards + "}"));
    };
    auto* cfg = read(R"([{"2": 0, "0": 5}, 7, {"21": 3}, {"2": "5", "41": 1, "62": 60}, {"1": 2, "61": 30}, {"21": 1}])");
    std::vector<int> kinds;
    for (const Reward* reward : cfg->getRewards()) kinds.push_back(reward->getID());
    EXPECT_EQ(kinds, (std::vector{21, 41, 62, 1, 61, 21}));
    EXPECT_EQ(cfg->getPropNum(kBoostSpiralCandy), 4);
    EXPECT_EQ(cfg->getAllProp().size(), 3);
    EXPECT_EQ(cfg->getLife(), 2);
    EXPECT_EQ(cfg->getUnlimitedLife(), 30);
    EXPECT_TRUE(cfg->containsRewardLives());
    EXPECT_TRUE(cfg->containsRewardJewels());               // true for every piggy bank (ID 401) with rewards
    EXPECT_FALSE(read("[]")->containsRewardJewels());
    EXPECT_TRUE(cfg->isConsumable());
}

TEST_F(PurchaseTest, AWholePriceLosesItsDecimals) {
    const std::pair<const char*, const char*> prices[] = {
        {"$4.00", "$4"}, {"4,00", "4"}, {"$4.99", "$4.99"}, {"1.000,00", "1.000,00"}, {"12,00 €", "12,00 €"},
        {"4.00 $", "4.00 $"}, {"1,000.00", "1,000"}, {"1,000", "1,000"}, {"5", "5"},
    };
    for (const auto& [text, shown] : prices) {
        product(100)->setLocalizedPrice(text);
        EXPECT_EQ(product(100)->getPrice(), shown);
    }
}

TEST_F(PurchaseTest, TheStoresPricesReplaceTheGamesOwn) {
    LMLanguageManager::sharedInstance()->setCurrentGameLanguage(LMLanguageType::SimpleChinese);
    EXPECT_EQ(product(100)->getPrice(), "¥12.00");
    LMLanguageManager::sharedInstance()->setCurrentGameLanguage(LMLanguageType::English);
    EXPECT_EQ(product(100)->getPrice(), "$1.99");
    EXPECT_EQ(IAPProduct::create()->getPrice(), "$0.00");

    auto* manager = IAPManager::sharedInstance();
    manager->updateAllPrices();                             // a request of an earlier start, never answered
    manager->init();
    takeCalls(kStore);
    manager->updateAllPrices();
    manager->updateAllPrices();                             // ignored, as the first request still runs
    EXPECT_EQ(takeCalls(kStore), (Texts{"staticUpdateAllPrices [jewels, pack, piggy1, piggy2, piggy3, offer1, offer2, "
                                        "offer3, offer4, offer5, offer6, offer7]"}));
    Java_IAP_IAPManager_jniUpdateAllPricesSuccess(JavaBridge::getEnv(), nullptr,
                                                  JavaBridge::toJava(Texts{"pack", "unknown", "jewels", "offer1"}),
                                                  JavaBridge::toJava(Texts{"5,49 €", "1", ""}));
    EXPECT_FALSE(manager->isUpdatingPrices());
    EXPECT_TRUE(manager->isPricesUpdated());
    EXPECT_EQ(product(200)->getPrice(), "5,49 €");
    EXPECT_EQ(product(100)->getPrice(), "$1.99");
}

// Requests

TEST_F(PurchaseTest, APurchaseInFrontOfTheShopIsDeliveredThere) {
    Ref shop;
    LMEventCenter::sharedInstance()->addListener(kIAPCallbackEventPurchaseCompleted, &shop, [](LMEvent* event) {
        IAPCallback::handlePendingTransaction(dynamic_cast<IAPTransaction*>(event->getUserData()));
    });
    auto* event = TAEventPay::create(product(200), kTAPayOutOfMoves);
    event->setLevel(kTALevelMain, 12);
    IAPManager::sharedInstance()->purchaseProduct(product(200), event);
    waitForHost();
    LMEventCenter::sharedInstance()->removeListener(&shop);

    EXPECT_EQ(jewels(), 1000);
    EXPECT_EQ(user()->getPropData(kBoostHammer)->getNumber(), 2);
    EXPECT_TRUE(user()->getLivesData()->isInUnlimitedReal());
    EXPECT_TRUE(DataManager::sharedAppInfo()->isAdRemoved());
    EXPECT_EQ(countPending(), 0);
    EXPECT_EQ(takeCalls(kAnalytics), (Texts{"pay 200 true 4.99 1 1 12 4 0 1000", "diamondChanged false 0 10 1000"}));
}

// With each request the host is told whether the product can be bought again. Otherwise the store would sell jewels
// only once, or sell a pack again to somebody who has it.
TEST_F(PurchaseTest, TheHostHearsWhatCanBeBoughtAgain) {
    for (int id : {100, 200}) {
        IAPManager::sharedInstance()->purchaseProduct(product(id), nullptr);
        IAPCallback::purchaseFailed(product(id), kIAPErrorUserCancel);
    }
    EXPECT_EQ(takeCalls(kStore), (Texts{"staticPurchaseProduct jewels true", "staticPurchaseProduct pack false"}));
}

// The store would answer the second request with a failure while the first one is still open.
TEST_F(PurchaseTest, TwoQuickTapsOnAPriceAskTheStoreOnce) {
    const auto countRequests = [this] {
        for (int tap = 0; tap < 2; ++tap) IAPManager::sharedInstance()->purchaseProduct(product(100), nullptr);
        return takeCalls(kStore).size();
    };
    EXPECT_EQ(countRequests(), 1);
    IAPCallback::purchaseFailed(product(100), kIAPErrorUserCancel);
    EXPECT_EQ(countRequests(), 1);
    setDeviceClock(Clock::now());
    Clock::advance(6);                                      // the store has lost the request
    EXPECT_EQ(countRequests(), 1);
}

TEST_F(PurchaseTest, OnlyWhatCantBeBoughtFailsAndAtOnce) {
    Texts failed;
    Ref shop;
    LMEventCenter::sharedInstance()->addListener(kIAPCallbackEventPurchaseFailed, &shop, [&](LMEvent* event) {
        auto* product = dynamic_cast<IAPProduct*>(event->getUserData());
        if (!event->isHandled()) failed.push_back(product ? product->getProductIdentifier() : "none");
    });
    auto* manager = IAPManager::sharedInstance();
    manager->purchaseProduct(nullptr, nullptr);
    JavaBridge::clear();                                    // a host without a store
    manager->purchaseProduct(product(100), nullptr);
    manager->updateAllPrices();
    EXPECT_FALSE(manager->isUpdatingPrices());
    for (IAPErrorCode code : {kIAPErrorUserCancel, kIAPErrorProductRewarded}) IAPCallback::purchaseFailed(product(200), code);
    LMEventCenter::sharedInstance()->removeListener(&shop);
    EXPECT_EQ(failed, (Texts{"none", "jewels"}));
}

// Paid orders

TEST_F(PurchaseTest, EveryPieceOfAnOrderIsPaid) {
    IAPManager_Android::purchaseCompleted("jewels", "A", 2, false);
    IAPManager_Android::purchaseCompleted("jewels", "B", 1, false);
    host.takeCalls();
    restart();                                              // what the dialog knew of the purchase is lost
    deliverPending();
    EXPECT_EQ(jewels(), 1500);
    EXPECT_EQ(takeCalls(kAnalytics), (Texts{"pay 100 true 3.98 1 0 0 0 0 1000", "diamondChanged false 0 10 1000",
                                            "pay 100 false 1.99 1 0 0 0 1000 500", "diamondChanged false 0 10 500"}));
}

TEST_F(PurchaseTest, OrdersLeftByTheLastStartAreDeliveredFromTheirList) {
    for (const char* order : {"A", "B"}) IAPManager_Android::purchaseCompleted("jewels", order, 1, false);
    restart();
    while (countPending() > 0) {
        auto* pending = DataManager::sharedAppPurchase()->getPendingTransactions();
        IAPCallback::handlePendingTransaction(dynamic_cast<IAPTransaction*>(pending->begin()->second));
    }
    EXPECT_EQ(jewels(), 1000);
}

TEST_F(PurchaseTest, AnOrderReportedTwiceIsTakenOnce) {
    EXPECT_TRUE(IAPManager_Android::orderCompleted({"jewels", "pack", "jewels"}, "A", 1, false));
    EXPECT_EQ(countPending(), 3);
    EXPECT_FALSE(IAPManager_Android::orderCompleted({"jewels", "pack", "jewels"}, "A", 1, false));
    deliverPending();
    EXPECT_EQ(jewels(), 2000);
    restart();
    EXPECT_FALSE(IAPManager_Android::purchaseCompleted("jewels", "A", 1, false));
    deliverPending();
    EXPECT_EQ(jewels(), 2000);

    DataManager::sharedAppPurchase()->addPurchased(IAPTransaction::create("B", product(100)));
    EXPECT_FALSE(IAPManager_Android::orderCompleted({"jewels", "pack"}, "B", 1, false)) << "all that older files hold";
}

// Orders from promotions have no number, and may arrive while no shop is open.
TEST_F(PurchaseTest, OrdersWithoutANumberAreKeptToo) {
    for (int i = 0; i < 2; ++i) {
        IAPManager_Android::orderCompleted({"jewels", "pack"}, "", 1, false);
        IAPCallback::purchaseCompleted(IAPTransaction::create("", product(100)));
    }
    restart();
    EXPECT_EQ(countPending(), 6);
    deliverPending();
    EXPECT_EQ(jewels(), 4000);
}

TEST_F(PurchaseTest, AProductOfALaterVersionWaitsForIt) {
    EXPECT_FALSE(IAPManager_Android::purchaseCompleted("gems", "A", 1, true));
    EXPECT_EQ(countPending(), 0);
    EXPECT_TRUE(takeCalls(kStore).empty());                 // no success is shown
    EXPECT_EQ(log, Texts{"Warning: no product gems for a paid order"});

    useProducts(R"({"ID": 100, "ProductID": "gems", "Rewards": [{"2": 500}]})");
    EXPECT_TRUE(IAPManager_Android::purchaseCompleted("gems", "A", 1, false));
    deliverPending();
    EXPECT_EQ(jewels(), 500);
}

TEST_F(PurchaseTest, ALaterVersionPaysTheRestOfAnOrder) {
    const auto report = [] {
        IAPManager_Android::orderCompleted({"jewels", "gems"}, "A", 1, false);
        IAPManager_Android::orderCompleted({"gems", "jewels"}, "B", 1, false);
        deliverPending();
        return jewels();
    };
    for (int i = 0; i < 2; ++i) EXPECT_EQ(report(), 1000);
    useProducts(R"({"ID": 100, "ProductID": "jewels", "Rewards": [{"2": 500}]},
                   {"ID": 101, "ProductID": "gems", "Rewards": [{"2": 70}]})");
    for (int i = 0; i < 2; ++i) EXPECT_EQ(report(), 1140);
}

TEST_F(PurchaseTest, AProductThatLeftTheCatalogueHoldsNobodyUp) {
    int dialogs = 0;
    IAPCallback::setDialogFactory([&](IAPTransaction*) { return ++dialogs, nullptr; });
    IAPManager_Android::purchaseCompleted("pack", "A", 1, false);
    IAPManager_Android::purchaseCompleted("jewels", "B", 1, false);
    useProducts(R"({"ID": 100, "ProductID": "jewels", "Rewards": [{"2": 500}]})");
    deliverPending();
    EXPECT_EQ(jewels(), 500);
    EXPECT_EQ(dialogs, 1);
    EXPECT_EQ(log, Texts{"Warning: a paid order gives nothing, product 200 has left the catalogue"});
}
