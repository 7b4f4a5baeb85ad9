#include "services/save/PayData.h"

#include "framework/archive/LMCoder.h"
#include "services/save/ChangeField.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProductCfg.h"
#include "store/iap/IAPTransaction.h"
#include "store/offers/SpecialOfferData.h"

using namespace engine;
using namespace lumaro2d;

// Jewel-store packs, from small to large.
static constexpr int kFirstPack = 200;
static constexpr int kLastPack = 205;

PayData::PayData() : specialOffer(RefPtr<SpecialOfferData>::adopt(new SpecialOfferData())) {}
PayData::~PayData() = default;

void PayData::encodeWithCoder(LMCoder* coder) {
    if (maxPaid != 0) coder->encodeFloatForKey(maxPaid, kCoderKeyMaxPaidUSDPrice);
    if (!specialOffer->isDefaultValue()) coder->encodeObjectForKey(specialOffer, kCoderKeySpecialOffer);
}

void PayData::initWithCoder(LMCoder* coder) {
    maxPaid = coder->decodeFloatForKey(kCoderKeyMaxPaidUSDPrice);
    if (auto* nested = coder->decodeObjectForKey(kCoderKeySpecialOffer)) specialOffer->initWithCoder(nested);
}

bool PayData::isCoderNeed() { return LMCoding::isCoderNeed() || specialOffer->isCoderNeed(); }

void PayData::coderCompleted() {
    LMCoding::coderCompleted();
    specialOffer->coderCompleted();
}

bool PayData::isDefaultValue() { return maxPaid == 0 && specialOffer->isDefaultValue(); }
bool PayData::isPaid() const { return maxPaid > 0; }

void PayData::completeTransaction(IAPTransaction* transaction) {
    if (!transaction) return;
    if (auto* cfg = transaction->getProductCfg()) setNewMaxPaid(cfg->getPriceInUSD() * transaction->getQuantity());
    specialOffer->completeTransaction(transaction);
    dataChanged();
}

void PayData::setNewMaxPaid(float amount) {
    if (amount > maxPaid) changeField(this, maxPaid, amount);
}

void PayData::reset() {
    maxPaid = 0;
    specialOffer = RefPtr<SpecialOfferData>::adopt(new SpecialOfferData());
    dataChanged();
}

std::vector<IAPProductID> PayData::getStorePackFeatured() {
    int first = kFirstPack;
    if (isPaid()) {
        const auto isLarger = [this](int pack) {
            auto* cfg = IAPManager::sharedInstance()->getProductCfg(IAPProductID(pack));
            return cfg && cfg->getPriceInUSD() > maxPaid;
        };
        while (first < kLastPack - 1 && !isLarger(first)) ++first;
    }
    return {IAPProductID(first), IAPProductID(first + 1)};
}

std::vector<IAPProductID> PayData::getStoreJewelFeatured() {
    const auto packs = getStorePackFeatured();
    std::vector<IAPProductID> jewels;
    for (IAPProductID pack : packs) {
        const IAPProductID matched = IAPManager::getJewelIDMatchedPackID(pack);
        if (matched != 0) jewels.push_back(matched);
    }
    if (jewels.empty()) return jewels;

    // The third is the next larger one, or the next smaller one when the largest two are featured.
    const bool largest = packs.front() == kLastPack - 1;
    jewels.push_back(IAPProductID(largest ? jewels.front() - 1 : jewels.back() + 1));
    return jewels;
}

void PayData::checkActiveOffer(GameData* play) { specialOffer->checkActiveOffer(play, maxPaid); }
SpecialOfferData* PayData::getSpecialOfferData() const { return specialOffer; }
