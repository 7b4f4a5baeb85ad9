#include "services/save/PayData.h"

#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "services/save/UserData.h"
#include "store/iap/IAPManager.h"
#include "tests/services/SaveTest.h"

using namespace lumaro2d;

class PayTest : public SaveTest {
protected:
    // The store sells the packs 200 to 205, for 2, 5, 10, 20, 50 and 100 dollars.
    PayTest() {
        auto* packs = LMJson::parseJson(R"([{"ID": 200, "PriceUSD": 2}, {"ID": 201, "PriceUSD": 5},
            {"ID": 202, "PriceUSD": 10}, {"ID": 203, "PriceUSD": 20}, {"ID": 204, "PriceUSD": 50},
            {"ID": 205, "PriceUSD": 100}])", false);
        DataConfig::shareInstance()->parseIAPConfig(packs->arrayValue());
        IAPManager::reset();
    }
    ~PayTest() override { IAPManager::reset(); }
};

TEST_F(PayTest, TheStoreFeaturesTheNextLargerPacks) {
    const struct {
        float paid;
        std::vector<int> packs, jewels;
    } cases[] = {
        {0, {200, 201}, {100, 101, 102}},  {1.99f, {200, 201}, {100, 101, 102}}, {5, {202, 203}, {102, 103, 104}},
        {20, {204, 205}, {104, 105, 103}}, {500, {204, 205}, {104, 105, 103}},
    };
    auto* pay = DataManager::currentUser()->getPayData();
    for (const auto& c : cases) {
        pay->setNewMaxPaid(c.paid);
        const auto packs = pay->getStorePackFeatured(), jewels = pay->getStoreJewelFeatured();
        EXPECT_EQ(std::vector<int>(packs.begin(), packs.end()), c.packs) << c.paid;
        EXPECT_EQ(std::vector<int>(jewels.begin(), jewels.end()), c.jewels) << c.paid;
    }
}

TEST_F(PayTest, OnlyTheHighestPaymentIsKept) {
    auto* pay = DataManager::currentUser()->getPayData();
    pay->setNewMaxPaid(4.99f);
    DataManager::saveUserData();
    pay->setNewMaxPaid(0.99f);
    EXPECT_FALSE(pay->isCoderNeed());
    restart();
    EXPECT_TRUE(DataManager::currentUser()->getPayData()->isPaid());
}
