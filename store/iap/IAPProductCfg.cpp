#include "store/iap/IAPProductCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMEachDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

static std::string readText(LMDictionary* dictionary, const char* key) {
    auto* text = LMDictionary::tryToGetStringValue(dictionary, key);
    return text ? text->getString() : "";
}

IAPProductCfg* IAPProductCfg::create(LMDictionary* dictionary) {
    return finishCreate(new IAPProductCfg(dictionary), true);
}

IAPProductCfg::IAPProductCfg(LMDictionary* dictionary)
    : id(IAPProductID(LMDictionary::tryToGetIntValue(dictionary, "ID"))),
      relatedID(IAPProductID(LMDictionary::tryToGetIntValue(dictionary, "RelatedID"))),
      identifier(readText(dictionary, "ProductID")),
      name(readText(dictionary, "Name")),
      priceInUSD(LMDictionary::tryToGetFloatValue(dictionary, "PriceUSD")),
      priceInRMB(LMDictionary::tryToGetFloatValue(dictionary, "PriceRMB")),
      discount(LMDictionary::tryToGetIntValue(dictionary, "Discount")),
      consumable(LMDictionary::tryToGetBoolValue(dictionary, "IsConsumable", true)) {
    eachDictionary(LMDictionary::tryToGetArrayValue(dictionary, "Rewards"), [this](LMDictionary* counts) {
        readRewards(counts);
    });
}

IAPProductCfg::~IAPProductCfg() = default;

void IAPProductCfg::readRewards(LMDictionary* counts) {
    for (const auto& [type, value] : *counts) {
        const auto* count = dynamic_cast<LMNumber*>(value);
        const int kind = LMString::intValue(type);
        if (kind != 0 && count && count->intValue() > 0) {
            rewards.add(Reward::create(RewardType(kind), count->intValue()));
        }
    }
}

// Kinds

static bool isBetween(IAPProductID id, IAPProductID first, IAPProductID last) { return id >= first && id <= last; }

bool IAPProductCfg::isJewelStoreJewels() const { return isBetween(id, kIAPProductFirstJewels, kIAPProductLastJewels); }
bool IAPProductCfg::isJewelStorePack() const { return isBetween(id, kIAPProductFirstPack, kIAPProductLastPack); }
bool IAPProductCfg::isLivesStoreUnlimited() const { return id == kIAPProductUnlimited; }
bool IAPProductCfg::isPiggyBank() const { return isBetween(id, kIAPProductPiggyBank1, kIAPProductPiggyBank3); }
bool IAPProductCfg::isSpecialOffer() const { return isSpecialOfferProduct(id); }
bool IAPProductCfg::getIsPopular() const { return id == kIAPProductPopularPack; }
bool IAPProductCfg::getIsBestValue() const { return id == kIAPProductBestValuePack; }

bool IAPProductCfg::isSpecialOfferProduct(IAPProductID id) {
    return isBetween(id, kIAPProductOffer1, kIAPProductOffer7);
}

// Rewards

static int sumOf(const Vector<Reward*>& rewards, RewardType type) {
    int sum = 0;
    for (const Reward* reward : rewards) {
        if (reward->getID() == type) sum += reward->getNum();
    }
    return sum;
}

bool IAPProductCfg::containsRewardJewels() const {
    return !rewards.empty() && (isPiggyBank() || getRewardJewels() > 0);
}

bool IAPProductCfg::containsRewardLives() const { return getLife() > 0 || getUnlimitedLife() > 0; }

int IAPProductCfg::getRewardJewels() const {
    for (const Reward* reward : rewards) {
        if (reward->getID() == kRewardJewels) return reward->getNum();
    }
    return 0;
}

int IAPProductCfg::getLife() const { return sumOf(rewards, kRewardLife); }
int IAPProductCfg::getUnlimitedLife() const { return sumOf(rewards, kRewardUnlimitedLives); }
int IAPProductCfg::getPropNum(BoostID booster) const { return sumOf(rewards, Reward::getBoosterRewardID(booster)); }

Vector<Reward*> IAPProductCfg::getAllProp() const {
    Vector<Reward*> boosters;
    for (Reward* reward : rewards) {
        if (reward->isPropBooster() && !reward->isUnlimited()) boosters.add(reward);
    }
    return boosters;
}
