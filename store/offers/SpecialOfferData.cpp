#include "store/offers/SpecialOfferData.h"

#include <initializer_list>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/LocalDay.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kMaxSameOffers = 3;

SpecialOfferData::SpecialOfferData() : lastPaidProduct(kIAPProductNone), activeProduct(kIAPProductNone) {}

void SpecialOfferData::encodeWithCoder(LMCoder* coder) {
    const auto encodeInt = [coder](int value, const char* key) {
        if (value != 0) coder->encodeIntForKey(value, key);
    };
    const auto encodeDate = [coder](double date, const char* key) {
        if (date != 0) coder->encodeDoubleForKey(date, key);
    };
    encodeInt(activeLevel, kCoderKeyActiveLevelID);
    encodeDate(beginDate, kCoderKeyActiveBeginDate);
    encodeDate(endDate, kCoderKeyActiveEndDate);
    encodeInt(lastPaidProduct, kCoderKeyLastPaidProductID);
    encodeInt(activeProduct, kCoderKeyActiveProductID);
    encodeInt(offerNum, kCoderKeyActiveNum);
    encodeDate(lastPopupDate, kCoderKeyLastPopupDate);
    encodeInt(sameCount, kCoderKeyActiveSameCount);
}

void SpecialOfferData::initWithCoder(LMCoder* coder) {
    activeLevel = coder->decodeIntForKey(kCoderKeyActiveLevelID);
    beginDate = coder->decodeDoubleForKey(kCoderKeyActiveBeginDate);
    endDate = coder->decodeDoubleForKey(kCoderKeyActiveEndDate);
    lastPaidProduct = IAPProductID(coder->decodeIntForKey(kCoderKeyLastPaidProductID));
    activeProduct = IAPProductID(coder->decodeIntForKey(kCoderKeyActiveProductID));
    offerNum = coder->decodeIntForKey(kCoderKeyActiveNum);
    lastPopupDate = coder->decodeDoubleForKey(kCoderKeyLastPopupDate);
    sameCount = coder->decodeIntForKey(kCoderKeyActiveSameCount);
}

bool SpecialOfferData::isDefaultValue() const {
    return activeLevel == 0 && beginDate == 0 && endDate == 0 && lastPaidProduct == 0 && activeProduct == 0
        && offerNum == 0 && lastPopupDate == 0 && sameCount == 0;
}

// The running offer

bool SpecialOfferData::isActive() {
    if (activeProduct == kIAPProductNone || beginDate == 0 || endDate == 0) return false;
    const double now = Clock::now();
    if (now > endDate) beginDate = endDate = 0;
    return now >= beginDate && now <= endDate;
}

IAPProductID SpecialOfferData::getActiveProductID() { return isActive() ? activeProduct : kIAPProductNone; }

IAPProduct* SpecialOfferData::getActiveProduct() {
    return isActive() ? IAPManager::sharedInstance()->getProduct(activeProduct) : nullptr;
}

double SpecialOfferData::getLeftTime() { return isActive() ? endDate - Clock::now() : 0; }
double SpecialOfferData::getEndDate() { return isActive() ? endDate : 0; }

void SpecialOfferData::startPeriod() {
    beginDate = Clock::now();
    endDate = beginDate + kOfferDuration;
    lastPopupDate = 0;
}

// Starting an offer

void SpecialOfferData::checkActiveOffer(GameData* play, float maxPaid) {
    if (!play || isActive()) return;
    auto* level = play->getLevelData() ? play->getLevelData()->getLevelCfg() : nullptr;
    if (!level || level->getLevelType() != kLevelOrdinary) return;

    const int levelID = play->getLevelID();
    if (levelID < kUnlockLevelID) return;
    const bool isFirst = activeLevel <= 0;
    if (!isFirst && (levelID - activeLevel < kLevelMinRange || levelID % kLevelInterval != 0)) return;
    if (!IAPManager::isLimitedPurchase()) activeOffer(play, maxPaid);
}

void SpecialOfferData::activeOffer(GameData* play, float maxPaid) {
    activeLevel = play->getLevelID();
    startPeriod();
    activeProduct = chooseProduct(maxPaid);
    offerNum = 1;
    dataChanged();
}

// The first product of the list that costs more than the player's largest payment, else offer 7, the dearest one. 0
// when the catalogue lacks that offer, too.
static IAPProductID findDearer(std::initializer_list<IAPProductID> candidates, float maxPaid) {
    for (IAPProductID id : candidates) {
        auto* product = IAPManager::sharedInstance()->getProduct(id);
        if (product && (product->getPriceInUSD() > maxPaid || id == kIAPProductOffer7)) return id;
    }
    return kIAPProductNone;
}

IAPProductID SpecialOfferData::chooseProduct(float maxPaid) {
    const bool isHighValue = FirebaseConfig::isHighValueUser();
    if (maxPaid <= 0) return isHighValue ? kIAPProductOffer2 : kIAPProductOffer1;

    const IAPProductID dearer = isHighValue
        ? findDearer({kIAPProductOffer2, kIAPProductOffer4, kIAPProductOffer6, kIAPProductOffer7}, maxPaid)
        : findDearer({kIAPProductOffer2, kIAPProductOffer3, kIAPProductOffer4, kIAPProductOffer5, kIAPProductOffer6,
                      kIAPProductOffer7}, maxPaid);
    if (dearer == kIAPProductNone) return kIAPProductOffer2;
    if (isHighValue) return stepDownWhenRepeated(dearer);

    const bool mayBuyDearest = lastPaidProduct == kIAPProductOffer6 || lastPaidProduct == kIAPProductOffer7;
    return dearer == kIAPProductOffer7 && !mayBuyDearest ? kIAPProductOffer6 : dearer;
}

// An offer that came three times without a purchase is replaced by the next cheaper one.
IAPProductID SpecialOfferData::stepDownWhenRepeated(IAPProductID choice) {
    if (choice == activeProduct) ++sameCount;
    return sameCount < kMaxSameOffers ? choice : IAPProductID(choice - 1);
}

// Purchases

IAPProductID SpecialOfferData::nextSpecialOfferID(IAPProductID id) {
    if (id == kIAPProductOffer1) return kIAPProductOffer3;
    const bool hasNext = IAPProductCfg::isSpecialOfferProduct(id) && id != kIAPProductOffer7;
    return hasNext ? IAPProductID(id + 1) : kIAPProductNone;
}

void SpecialOfferData::completeTransaction(IAPTransaction* transaction) {
    const auto* product = transaction ? transaction->getProductCfg() : nullptr;
    if (!product || !product->isSpecialOffer()) return;

    lastPaidProduct = product->getID();
    sameCount = 0;
    if (product->getID() == getActiveProductID()) {
        activeProduct = offerNum < kMaxOfferNum ? nextSpecialOfferID(activeProduct) : kIAPProductNone;
        ++offerNum;
        if (activeProduct != kIAPProductNone) startPeriod();
    }
    dataChanged();
}

// Opening by itself

bool SpecialOfferData::shouldAutoPopup() {
    return isActive() && (lastPopupDate == 0 || !LocalDay::isSame(Clock::now(), lastPopupDate));
}

void SpecialOfferData::didAutoPopup() {
    lastPopupDate = Clock::now();
    dataChanged();
}
