#pragma once

#include "desktop/host/DesktopHost.h"
#include "engine/scene/Scheduler.h"
#include "framework/archive/LMCoder.h"
#include "framework/events/LMEvent.h"
#include "framework/events/LMEventCenter.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "services/save/AppInfo.h"
#include "services/save/AppPurchase.h"
#include "services/save/JewelData.h"
#include "services/save/PayData.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"
#include "store/iap/android/IAPManager_Android.h"
#include "store/piggybank/PiggyBankData.h"
#include "tests/records/RecordsTest.h"

// A fixture with a player who can buy. There are a small catalogue, a piggy bank with three stages, and a
// `DesktopHost` that plays the store.
class PurchaseTest : public RecordsTest {
protected:
    using Texts = std::vector<std::string>;

    static constexpr const char* kProducts = R"(
        {"ID": 100, "ProductID": "jewels", "PriceUSD": 1.99, "PriceRMB": 12, "Rewards": [{"2": 500}]},
        {"ID": 200, "ProductID": "pack", "PriceUSD": 4.99, "RelatedID": 100, "IsConsumable": false,
         "Rewards": [{"2": 1000}, {"41": 2, "61": 30}]},
        {"ID": 401, "ProductID": "piggy1", "PriceUSD": 2.99}, {"ID": 402, "ProductID": "piggy2", "PriceUSD": 3.99},
        {"ID": 403, "ProductID": "piggy3", "PriceUSD": 5.99},
        {"ID": 501, "ProductID": "offer1", "PriceUSD": 0.99, "Rewards": [{"2": 300}]},
        {"ID": 502, "ProductID": "offer2", "PriceUSD": 1.99}, {"ID": 503, "ProductID": "offer3", "PriceUSD": 4.99},
        {"ID": 504, "ProductID": "offer4", "PriceUSD": 9.99}, {"ID": 505, "ProductID": "offer5", "PriceUSD": 19.99},
        {"ID": 506, "ProductID": "offer6", "PriceUSD": 49.99}, {"ID": 507, "ProductID": "offer7", "PriceUSD": 99.99})";

    PurchaseTest() { useProducts(kProducts); }

    // Starts the game again with another catalogue.
    void useProducts(const std::string& products) {
        writePack("Config.bin", R"({"iap": {"Android": [)" + products + R"(]}, "PiggyBank": [
            {"ID": 1, "ProductID": 401, "Rate": 2, "MinNum": 100, "MaxNum": 300},
            {"ID": 2, "ProductID": 402, "Rate": 3, "MinNum": 200, "MaxNum": 600},
            {"ID": 3, "ProductID": 403, "Rate": 4, "MinNum": 400, "MaxNum": 900}]})");
        restartWithNewPacks();
        IAPManager::reset();
        DataConfig::shareInstance()->decrypt();
    }

    static int jewels() { return user()->getJewelData()->getJewelsReal(); }
    static PiggyBankData* piggy() { return user()->getPiggyBankData(); }
    static IAPProduct* product(int id) { return IAPManager::sharedInstance()->getProduct(IAPProductID(id)); }

    static int countPending() {
        auto* pending = DataManager::sharedAppPurchase()->getPendingTransactions();
        return pending ? int(pending->count()) : 0;
    }

    // Delivers all paid orders, as screens do when they open. None may be left.
    static void deliverPending() {
        for (int i = 0; i < 100 && countPending() > 0; ++i) IAPCallback::checkPendingTransaction();
        ASSERT_EQ(countPending(), 0);
    }

    static GameData* play(int level, int type = 1) {
        auto* cfg = LevelCfg::create(level, parse("{}"));
        cfg->setLevelType(LevelType(type));
        return GameData::create(LevelData::create(cfg, kLevelSceneMain), nullptr);
    }

    // Lets two seconds pass, in which the host answers.
    static void waitForHost() {
        for (int i = 0; i < 20; ++i) engine::Scheduler::step(0.1f);
    }

    // The calls to one class of the host since the last time, without the name of the class.
    Texts takeCalls(const std::string& javaClass) {
        Texts calls;
        for (const std::string& call : host.takeCalls()) {
            if (call.starts_with(javaClass + ".")) calls.push_back(call.substr(javaClass.size() + 1));
        }
        return calls;
    }

    DesktopHost host;
};
