// The process ends between any two writes of a purchase, and the game starts again.

#include <cerrno>
#include <filesystem>

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "services/save/FileConfig.h"
#include "tests/records/PurchaseTest.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kCutOff = 99;
static int writesLeft = -1;                                 // until the process ends; below 0: it doesn't
static std::string fullDisk;                                // a file that can't be written

// Every file is put in place by this call, for the whole test program.
extern "C" int rename(const char* from, const char* to) noexcept {
    if (writesLeft == 0) _exit(kCutOff);
    if (writesLeft > 0) --writesLeft;
    if (to == fullDisk) return errno = ENOSPC, -1;
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

namespace {
struct Order {
    const char* name;
    std::vector<std::string> products;
    int piggyStage = 1;
};

class PurchaseCrashTest : public PurchaseTest {
protected:
    // A player with jewels in hand and in a piggy bank of the stage, all saved.
    void startOver(int piggyStage) {
        restart();
        for (const auto& file : std::filesystem::directory_iterator(folder.getPath())) {
            if (file.is_regular_file()) std::filesystem::remove(file);
        }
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

    // As the game starts, with a store that repeats its report.
    void startAgain(const Order& order) {
        restart();
        IAPManager::sharedInstance()->init();
        buy(order);
    }

    // In a process of its own. False when the purchase came to its end before.
    static bool buyAndEndAfter(int writes, const Order& order) {
        const pid_t child = fork();
        if (child == 0) {
            writesLeft = writes;
            buy(order);
            _exit(0);
        }
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_TRUE(WIFEXITED(status));
        return WEXITSTATUS(status) == kCutOff;
    }

    // Everything that a purchase changes, as the files have it.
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
    const Order orders[] = {
        {"pack", {"pack"}},
        {"special offer", {"offer1"}},
        {"piggy bank", {"piggy1"}},
        {"last piggy bank, which follows itself", {"piggy3"}, 3},
        {"piggy bank of an earlier stage", {"piggy1"}, 2},
        {"several products", {"jewels", "piggy2", "unknown", "pack"}, 2},
    };
    for (const Order& order : orders) {
        startOver(order.piggyStage);
        buy(order);
        const std::string expected = describePlayer();

        int writes = 0;
        for (; startOver(order.piggyStage), buyAndEndAfter(writes, order); ++writes) {
            startAgain(order);
            ASSERT_EQ(describePlayer(), expected) << order.name << ", after write " << writes;
        }
        EXPECT_EQ(describePlayer(), expected) << order.name;
        EXPECT_GE(writes, 8) << order.name;
    }
}

TEST_F(PurchaseCrashTest, RewardsThatCantBeSavedAreDeliveredAgain) {
    startOver(1);
    IAPManager_Android::purchaseCompleted("jewels", "X", 1, false);
    fullDisk = FileConfig::getUserDataFilePath();
    deliverPending();
    fullDisk.clear();
    EXPECT_EQ(jewels(), 507);
    EXPECT_TRUE(DataManager::sharedAppPurchase()->getPendingTransactions()->empty());
    DataManager::sharedAppInfo()->dataChanged();
    EXPECT_TRUE(DataManager::saveAppData());                // another file, which goes on being written
    restart();
    EXPECT_EQ(jewels(), 7);
    deliverPending();
    EXPECT_EQ(jewels(), 507);
}

TEST_F(PurchaseCrashTest, AnOrderIsDoneWithOnceItsRewardsAreSaved) {
    startOver(1);
    IAPManager_Android::purchaseCompleted("jewels", "X", 1, false);
    fullDisk = FileConfig::getUserDataFilePath();
    deliverPending();
    fullDisk.clear();
    IAPCallback::finishInterruptedDeliveries();
    restart();
    EXPECT_EQ(jewels(), 507);
    deliverPending();
    EXPECT_EQ(jewels(), 507);
}
