#include "services/save/PayData.h"

#include "services/save/UserData.h"
#include "tests/services/SaveTest.h"

class PayTest : public SaveTest {
protected:
    static std::vector<int> numbers(const std::vector<IAPProductID>& products) {
        return {products.begin(), products.end()};
    }
};

TEST_F(PayTest, TheStoreFeaturesSmallPacksUntilThePlayerHasPaid) {
    auto* pay = DataManager::currentUser()->getPayData();
    EXPECT_EQ(numbers(pay->getStorePackFeatured()), (std::vector{200, 201}));
    EXPECT_EQ(numbers(pay->getStoreJewelFeatured()), (std::vector{100, 101, 102}));

    pay->setNewMaxPaid(500);                            // more than any pack costs
    EXPECT_EQ(numbers(pay->getStorePackFeatured()), (std::vector{204, 205}));
    EXPECT_EQ(numbers(pay->getStoreJewelFeatured()), (std::vector{104, 105, 103}));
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
