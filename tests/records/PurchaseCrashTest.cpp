// Kills the game between any two writes of a purchase and starts it again.

#include "services/save/FileConfig.h"
#include "tests/records/PurchaseTest.h"
#include "tests/support/Disk.h"

using namespace engine;
using namespace lumaro2d;

namespace {
struct Order {
    const char* name;
    std::vector<std::string> products;
    int piggyStage = 1;
};

const Order kOrders[] = {
    {"pack", {"pack"}},
    {"special offer", {"offer1"}},
    {"piggy bank", {"piggy1"}},
    {"last piggy bank, which follows itself", {"piggy3"}, 3},
    {"piggy bank of an earlier stage", {"piggy1"}, 2},
    {"several products", {"jewels", "piggy2", "unknown", "pack"}, 2},
};

class PurchaseCrashTest : public PurchaseTest {
protected:
    // Starts with a new player who has some jewels, and others in a piggy bank of this stage. All of it is saved.
    void startOver(int piggyStage) {
        startAnew();
        user()->setUnlockLevel(30);
        user()->getJewelData()->reward(7, false);
        for (int stage = 1; stage < piggyStage; ++stage) piggy()->doUpgradePiggy();
        piggy()->checkOpen();
        piggy()->collectJewel(60);
        DataManager::saveDataManager();
    }

    static void buy(const Order& order) {
        IAPManager_Android::orderCompleted(order.products, "X", 2, false);
        deliverPending();
    }

    // Starts the game again. The store then reports the order once more.
    void startAgain(const Order& order) {
        restart();
        IAPManager::sharedInstance()->init();
        buy(order);
    }

    // Everything that a purchase changes, read from the files.
    std::string describePlayer() {
        restart();
        std::string text = DataManager::sharedAppInfo()->isAdRemoved() ? "no ads" : "ads";
        for (int number : {int(piggy()->isOpen()), piggy()->getPiggyStage(), piggy()->getCollectedNum()}) {
            text += " " + std::to_string(number);
        }
        LMCoding* records[] = {user(), user()->getProfileData(), DataManager::sharedAppPurchase()};
        for (LMCoding* record : records) text += "\n" + describe(LMCoder::getEncodeObjectDictionary(record));
        return text;
    }
};
}  // namespace

TEST_F(PurchaseCrashTest, EveryOrderIsPaidOnceWhateverMomentTheProcessEndsAt) {
    for (const Order& order : kOrders) {
        startOver(order.piggyStage);
        buy(order);
        const std::string expected = describePlayer();

        int writes = 0;
        for (; startOver(order.piggyStage), Disk::endAfter(writes, [&] { buy(order); }); ++writes) {
            startAgain(order);
            ASSERT_EQ(describePlayer(), expected) << order.name << ", after write " << writes;
        }
        EXPECT_EQ(describePlayer(), expected) << order.name;
        EXPECT_GE(writes, 8) << order.name;
    }
}

// After a write has failed, the game goes on and saves everything later, or it is killed during that save.
TEST_F(PurchaseCrashTest, AFileThatCantBeWrittenCostsNothing) {
    const std::string files[] = {FileConfig::getUserDataFilePath(), FileConfig::getPiggyBankFilePath(),
                                 FileConfig::getProfileDataFilePath(), folder.getPath() + "ready.txt"};
    for (const Order& order : kOrders) {
        startOver(order.piggyStage);
        buy(order);
        const std::string expected = describePlayer();
        for (const std::string& file : files) {
            const auto buyWithoutFile = [&] {
                startOver(order.piggyStage);
                Disk::unwritableFile = file;
                buy(order);
                Disk::unwritableFile.clear();
            };
            for (int writes = 0; buyWithoutFile(), Disk::endAfter(writes, DataManager::saveDataManager); ++writes) {
                startAgain(order);
                ASSERT_EQ(describePlayer(), expected) << order.name << ", without " << file << ", after write " << writes;
            }
        }
    }
}

TEST_F(PurchaseCrashTest, RewardsThatCantBeSavedAreDeliveredAgain) {
    startOver(1);
    IAPManager_Android::purchaseCompleted("jewels", "X", 1, false);
    Disk::unwritableFile = FileConfig::getUserDataFilePath();
    deliverPending();
    Disk::unwritableFile.clear();
    EXPECT_EQ(jewels(), 507);
    EXPECT_TRUE(DataManager::sharedAppPurchase()->getPendingTransactions()->empty());
    DataManager::sharedAppInfo()->dataChanged();
    EXPECT_TRUE(DataManager::saveAppData());                // saves the list of orders, but not the rewards
    restart();
    EXPECT_EQ(jewels(), 7);
    deliverPending();
    EXPECT_EQ(jewels(), 507);
}

TEST_F(PurchaseCrashTest, AnOrderIsDoneWithOnceItsRewardsAreSaved) {
    startOver(1);
    IAPManager_Android::purchaseCompleted("jewels", "X", 1, false);
    Disk::unwritableFile = FileConfig::getUserDataFilePath();
    deliverPending();
    Disk::unwritableFile.clear();
    IAPCallback::finishInterruptedDeliveries();
    restart();
    EXPECT_EQ(jewels(), 507);
    deliverPending();
    EXPECT_EQ(jewels(), 507);
}

// The player's file has the rewards, but the file with the list of orders could not be written. So after the next
// start the order still looks unpaid.
TEST_F(PurchaseCrashTest, AnOrderThatCouldNotBeFiledIsPaidOnceThoughTheStoreRepeatsIt) {
    const Order order = {"two packs of jewels", {"jewels", "pack"}};
    for (int delivered : {1, 2}) {                          // how many were delivered before the process ended
        startOver(1);
        Disk::unwritableFile = FileConfig::getAppDataFilePath();
        IAPManager_Android::orderCompleted(order.products, "X", 2, false);
        for (int i = 0; i < delivered; ++i) IAPCallback::checkPendingTransaction();
        Disk::unwritableFile.clear();
        for (int start = 0; start < 2; ++start) {
            startAgain(order);
            EXPECT_EQ(jewels(), 7 + 2 * (500 + 1000)) << delivered;
        }
    }
}
