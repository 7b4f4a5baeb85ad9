#include "store/piggybank/PiggyBankData.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "services/config/DataConfig.h"
#include "services/save/ChangeField.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/LocalDay.h"
#include "services/save/SaveFile.h"
#include "services/save/UserData.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProductCfg.h"
#include "store/iap/IAPTransaction.h"
#include "store/piggybank/PiggyBankConfig.h"
#include "store/piggybank/PiggyPurchaseData.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kLastStage = 3;
static constexpr int kFullShowingsPerDay = 3;

static bool isToday(double date) { return date != 0 && LocalDay::isSame(Clock::now(), date); }

// The file

void PiggyBankData::encodeWithCoder(LMCoder* coder) {
    if (open) coder->encodeBoolForKey(true, kCoderKeyIsOpen);
    if (autoPopup) coder->encodeBoolForKey(true, kCoderKeyShouldAutoPopup);
    if (autoPopupDate != 0) coder->encodeDoubleForKey(autoPopupDate, kCoderKeyShouldAutoPopupDate);
    if (purchaseNum > 0) coder->encodeIntForKey(purchaseNum, kCoderKeyPurchaseNum);
    if (collected > 0) coder->encodeIntForKey(collected, kCoderKeyCollectedNum);
    if (stage != 1) coder->encodeIntForKey(stage, kCoderKeyPiggyStage);
    if (fullShownToday > 0) coder->encodeIntForKey(fullShownToday, kCoderKeyDisplayFullCountPerDay);
    if (fullShownDate != 0) coder->encodeDoubleForKey(fullShownDate, kCoderKeyDisplayFullCollectDate);
}

void PiggyBankData::initWithCoder(LMCoder* coder) {
    open = coder->decodeBoolForKey(kCoderKeyIsOpen);
    autoPopup = coder->decodeBoolForKey(kCoderKeyShouldAutoPopup);
    autoPopupDate = coder->decodeDoubleForKey(kCoderKeyShouldAutoPopupDate);
    purchaseNum = coder->decodeIntForKey(kCoderKeyPurchaseNum);
    collected = coder->decodeIntForKey(kCoderKeyCollectedNum);
    stage = coder->decodeIntForKey(kCoderKeyPiggyStage, 1);
    fullShownToday = coder->decodeIntForKey(kCoderKeyDisplayFullCountPerDay);
    fullShownDate = coder->decodeDoubleForKey(kCoderKeyDisplayFullCollectDate);
    shownByItem = shownByAlert = collected;
}

void PiggyBankData::save(bool) {
    SaveFile::saveChanges(this, FileConfig::getPiggyBankFilePath(), FileConfig::getPiggyBankFilePathBackup());
}

// Opening

bool PiggyBankData::isUnlocked() { return DataManager::currentUser()->getUnlockLevel() >= kUnlockLevelID; }

void PiggyBankData::checkOpen() {
    if (open || !isUnlocked() || IAPManager::isLimitedPurchase()) return;
    open = true;
    if (stage == 1) autoPopup = true;
    dataChanged();
}

void PiggyBankData::didAutoPopup() { changeField(this, autoPopup, false); }

// The current stage

PiggyBankItemConfig* PiggyBankData::getCurrentPiggyBankItemCfg() const {
    const auto* cfg = DataConfig::shareInstance()->getPiggyBankConfig();
    return cfg ? cfg->getPiggyBankItemCfg(stage) : nullptr;
}

IAPProduct* PiggyBankData::getCurrentPiggyBankProduct() const {
    const auto* cfg = getCurrentPiggyBankItemCfg();
    return cfg ? IAPManager::sharedInstance()->getProduct(cfg->getProductID()) : nullptr;
}

int PiggyBankData::getCurrentPiggyRate() const {
    const auto* cfg = getCurrentPiggyBankItemCfg();
    return cfg ? cfg->getRate() : 1;
}

int PiggyBankData::getCurrentCollectMinNum() const {
    const auto* cfg = getCurrentPiggyBankItemCfg();
    return cfg ? cfg->getMinJewelNum() : 0;
}

int PiggyBankData::getCurrentCollectMaxNum() const {
    const auto* cfg = getCurrentPiggyBankItemCfg();
    return cfg ? cfg->getMaxJewelNum() : 0;
}

bool PiggyBankData::canPurchasePiggyBank() const {
    const auto* cfg = getCurrentPiggyBankItemCfg();
    return cfg && collected >= cfg->getMinJewelNum();
}

bool PiggyBankData::isFilled(int count) const {
    const auto* cfg = getCurrentPiggyBankItemCfg();
    return cfg && count >= cfg->getMaxJewelNum();
}

bool PiggyBankData::isFull() const { return isFilled(collected); }

// Collecting

void PiggyBankData::collectJewel(int earned) {
    if (earned < 1 || !open) return;
    const auto* cfg = getCurrentPiggyBankItemCfg();
    if (!cfg) {
        changeField(this, collected, collected + earned);
        return;
    }

    const int sum = collected + earned * cfg->getRate();
    const bool remind = sum >= cfg->getMinJewelNum() && !isToday(autoPopupDate);
    const bool becomesFull = !isFull() && isFilled(sum);
    if (remind) autoPopupDate = Clock::now();
    if (remind || becomesFull) {
        autoPopup = true;
        dataChanged();
    }
    // An update of the game may have lowered the maximum below what the bank holds. The bank keeps these jewels.
    changeField(this, collected, std::max(collected, std::min(sum, cfg->getMaxJewelNum())));
}

// Showing

void PiggyBankData::synCollectedNumItem() { changeField(this, shownByItem, collected); }
void PiggyBankData::synCollectedNumAlert() { changeField(this, shownByAlert, collected); }
bool PiggyBankData::isFullDisplayItem() const { return isFilled(shownByItem); }
bool PiggyBankData::isFullDisplayAlert() const { return isFilled(shownByAlert); }

bool PiggyBankData::shouldShowFullCollectAni() const {
    return !isToday(fullShownDate) || fullShownToday < kFullShowingsPerDay;
}

void PiggyBankData::didShowFullCollectAni() {
    fullShownToday = isToday(fullShownDate) ? fullShownToday + 1 : 1;
    fullShownDate = Clock::now();
    dataChanged();
}

// Purchases

static void attachPurchase(IAPTransaction* transaction, PiggyBankItemConfig* item, int jewels) {
    transaction->setUserObject(RefPtr<PiggyPurchaseData>::adopt(new PiggyPurchaseData(item, jewels)));
}

void PiggyBankData::completePurchaseWithTransaction(IAPTransaction* transaction) {
    const auto* product = transaction ? transaction->getProductCfg() : nullptr;
    if (!product || !product->isPiggyBank()) return;

    if (auto* current = getCurrentPiggyBankItemCfg(); current && current->getProductID() == product->getID()) {
        attachPurchase(transaction, current, std::max(collected, current->getMinJewelNum()));
        open = false;
        autoPopup = false;
        doUpgradePiggy();
    } else if (const auto* cfg = DataConfig::shareInstance()->getPiggyBankConfig()) {
        // The bank went on to its next stage while this order was pending.
        auto* earlier = cfg->getPiggyBankItemCfgWithProductID(product->getID());
        if (earlier) attachPurchase(transaction, earlier, earlier->getMinJewelNum());
    }
    ++purchaseNum;
    dataChanged();
}

void PiggyBankData::repeatPurchase(IAPTransaction* transaction) {
    // A purchase empties the bank. The stage can't tell whether that has happened, since the last stage repeats.
    const auto* current = getCurrentPiggyBankItemCfg();
    const bool isNext = current && current->getProductID() == transaction->getProductID();
    if (isNext && collected > 0) completePurchaseWithTransaction(transaction);
}

void PiggyBankData::doUpgradePiggy() {
    stage = std::min(stage + 1, kLastStage);
    collected = shownByItem = shownByAlert = 0;
    autoPopupDate = fullShownDate = 0;
}
