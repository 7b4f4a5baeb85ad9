// Delivers paid orders, each exactly once, even if the process ends in between.

#include <set>
#include <string>
#include <utility>

#include "engine/base/Log.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAEventPay.h"
#include "services/analytics/TAManager.h"
#include "services/config/DataConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/PayData.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"
#include "store/piggybank/PiggyBankConfig.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/PiggyPurchaseData.h"

using namespace engine;
using namespace lumaro2d;

static std::function<AlertBase*(IAPTransaction*)> dialogFactory;

static PiggyPurchaseData* getPiggyPurchase(IAPTransaction* transaction) {
    return dynamic_cast<PiggyPurchaseData*>(transaction->getUserObject());
}

// Rewards

static void unlockPiggyPrizes(PiggyPurchaseData* purchase) {
    static constexpr std::pair<HeadType, HeadFrameType> kPrizes[] = {{7, 0}, {8, 0}, {9, 102}};     // by stage
    const int stage = purchase->getPiggyStage();
    if (stage < 1 || stage > int(std::size(kPrizes))) return;

    const auto [head, frame] = kPrizes[stage - 1];
    auto* profile = DataManager::currentUser()->getProfileData();
    if (!profile->isHeadUnlocked(head)) {
        profile->unlockHead(head);
        purchase->setUnlockHeadType(head);
    }
    if (frame != 0 && !profile->isHeadFrameUnlocked(frame)) {
        profile->unlockHeadFrame(frame);
        purchase->setUnlockHeadFrameType(frame);
    }
}

void IAPCallback::rewardPiggyBank(IAPTransaction* transaction) {
    auto* purchase = getPiggyPurchase(transaction);
    if (!purchase) return;
    DataManager::currentUser()->addReward(purchase->getReward(), transaction->getQuantity(), true);
    unlockPiggyPrizes(purchase);
}

void IAPCallback::reward(IAPProduct* product, int quantity) {
    const auto* cfg = product ? product->getProductCfg() : nullptr;
    if (cfg) DataManager::currentUser()->addRewards(cfg->getRewards(), quantity, true);
}

static void credit(IAPTransaction* transaction) {
    const auto* cfg = transaction->getProductCfg();
    if (!cfg) {
        const int product = transaction->getProductID();
        Log::write("Warning: a paid order gives nothing, product %d has left the catalogue", product);
    } else if (cfg->isPiggyBank()) {
        DataManager::currentUser()->getPiggyBankData()->completePurchaseWithTransaction(transaction);
        IAPCallback::rewardPiggyBank(transaction);
    } else {
        IAPCallback::reward(transaction->getProduct(), transaction->getQuantity());
    }
}

// Saving

// Saves the player's file first, with the rewards and the id of the order. If the process ends before the second file
// is saved, the order is still pending there. Its id in the player's file then tells `finishInterruptedDeliveries`
// that the player has the rewards already.
static void saveDelivery(const std::string& orderID) {
    auto* user = DataManager::currentUser();
    user->setOrderCredited(orderID, true);
    const bool isCreditSaved = DataManager::saveTogether();

    DataManager::sharedAppInfo()->setIsAdRemoved(true);
    if (!isCreditSaved) {
        DataManager::sharedAppPurchase()->keepPendingOnlyInFile(orderID);  // delivered again if the process ends now
        return;
    }
    DataManager::sharedAppPurchase()->removePending(orderID);
    if (!DataManager::saveAppData()) return;
    user->setOrderCredited(orderID, false);
    DataManager::saveUserData();
}

// Repeats what a piggy bank's purchase changes in other files than the player's: those of the bank and the profile.
static void repeatPiggyBank(IAPTransaction* transaction) {
    DataManager::currentUser()->getPiggyBankData()->repeatPurchase(transaction);
    const auto* cfg = DataConfig::shareInstance()->getPiggyBankConfig();
    auto* stage = cfg ? cfg->getPiggyBankItemCfgWithProductID(transaction->getProductID()) : nullptr;
    if (stage) unlockPiggyPrizes(RefPtr<PiggyPurchaseData>::adopt(new PiggyPurchaseData(stage, 0)));
}

void IAPCallback::finishInterruptedDeliveries() {
    const std::set<std::string> credited = DataManager::currentUser()->getCreditedOrders();
    auto* purchases = DataManager::sharedAppPurchase();
    for (const std::string& orderID : credited) {
        // `purchases` lacks the order if its file couldn't be written at the payment. The store may report it again.
        if (!purchases->isAlreadyRewarded(orderID)) {
            purchases->addPurchasedPart(IAPTransaction::create(orderID, kIAPProductNone));
        }
        const auto* pending = purchases->getPendingTransactions();
        auto* transaction = dynamic_cast<IAPTransaction*>(pending ? pending->at(orderID) : nullptr);
        if (transaction) {
            transaction->setIsPending(false);
            repeatPiggyBank(transaction);
        }
        saveDelivery(orderID);
    }
}

// Analytics

int IAPCallback::getRewardJewels(IAPTransaction* transaction) {
    const auto* cfg = transaction->getProductCfg();
    if (!cfg) return 0;
    if (!cfg->isPiggyBank()) return cfg->getRewardJewels() * transaction->getQuantity();
    const auto* purchase = getPiggyPurchase(transaction);
    return purchase ? purchase->getRewardJewels() * transaction->getQuantity() : 0;
}

void IAPCallback::reportJewelsReward(IAPTransaction* transaction) {
    const int jewels = getRewardJewels(transaction);
    if (jewels > 0) TAManager::diamondChanged(TAEventDiamonds::create(kTABonusPurchase, jewels));
}

static void reportPurchase(IAPTransaction* transaction, bool isFirst, int jewelsBefore) {
    if (!transaction->getEventPay()) {
        transaction->setEventPay(TAEventPay::create(transaction->getProduct(), kTAPayUnknown));
    }
    auto* event = transaction->getEventPay();
    event->setDiamondsBefore(jewelsBefore);
    event->setIsFirstPurchase(isFirst);
    event->setUnlockLevel(DataManager::currentUser()->getUnlockLevel());
    event->setQuantity(transaction->getQuantity());
    if (const auto* purchase = getPiggyPurchase(transaction)) event->setRewardDiamonds(purchase->getRewardJewels());
    TAManager::pay(event);
}

// Delivering

static void deliver(IAPTransaction* transaction) {
    transaction->setIsPending(false);
    auto* user = DataManager::currentUser();
    const bool isFirst = !user->getPayData()->isPaid();
    const int jewelsBefore = user->getJewelData()->getJewelsReal();

    credit(transaction);
    user->getPayData()->completeTransaction(transaction);
    saveDelivery(transaction->getTransactionID() ? transaction->getTransactionID()->getString() : "");
    reportPurchase(transaction, isFirst, jewelsBefore);
    IAPCallback::reportJewelsReward(transaction);
}

void IAPCallback::handlePendingTransaction(IAPTransaction* transaction) {
    const RefPtr<IAPTransaction> order = transaction;       // the list of pending orders may be its only owner
    finishInterruptedDeliveries();
    if (order && order->isPending()) deliver(order);
}

void IAPCallback::setDialogFactory(std::function<AlertBase*(IAPTransaction*)> factory) {
    dialogFactory = std::move(factory);
}

AlertBase* IAPCallback::checkPendingTransaction() {
    finishInterruptedDeliveries();
    auto* purchases = DataManager::sharedAppPurchase();
    const auto* pending = purchases->getPendingTransactions();
    if (!pending || pending->empty()) return nullptr;

    const std::string id = pending->begin()->first;
    const RefPtr<IAPTransaction> transaction = dynamic_cast<IAPTransaction*>(pending->begin()->second);
    if (!transaction || !transaction->isPending()) {
        purchases->removePending(id);
        return nullptr;
    }
    deliver(transaction);
    const bool isShown = dialogFactory && transaction->getProductCfg();
    return isShown ? dialogFactory(transaction) : nullptr;
}
