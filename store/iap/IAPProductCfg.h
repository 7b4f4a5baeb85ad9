#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class Reward;

// What real money buys. Save files, configurations and analytics hold these numbers. Each kind has a range.
enum IAPProductID : int {
    kIAPProductNone = 0,
    kIAPProductFirstJewels = 100,               // the jewel store's six amounts
    kIAPProductLastJewels = 105,
    kIAPProductFirstPack = 200,                 // jewels with boosters; 200 is featured together with 100, and so on
    kIAPProductPopularPack = 202,
    kIAPProductBestValuePack = 205,
    kIAPProductLastPack = 205,
    kIAPProductUnlimited = 300,                 // unlimited lives and battery for a while
    kIAPProductPiggyBank1 = 401,                // one for each stage of the bank
    kIAPProductPiggyBank2 = 402,
    kIAPProductPiggyBank3 = 403,
    kIAPProductOffer1 = 501,
    kIAPProductOffer2 = 502,
    kIAPProductOffer3 = 503,
    kIAPProductOffer4 = 504,
    kIAPProductOffer5 = 505,
    kIAPProductOffer6 = 506,
    kIAPProductOffer7 = 507,
};

// One product as the configuration describes it: its id in the payment store, the price that is shown until the store
// has sent the real one, and what the player gets.
class IAPProductCfg : public engine::Ref {
public:
    static IAPProductCfg* create(lumaro2d::LMDictionary* dictionary);
    explicit IAPProductCfg(lumaro2d::LMDictionary* dictionary);         // null gives default values
    ~IAPProductCfg() override;

    IAPProductID getID() const { return id; }
    IAPProductID getRelatedID() const { return relatedID; }
    const std::string& getProductIdentifier() const { return identifier; }      // its id in the store
    const std::string& getProductName() const { return name; }
    float getPriceInUSD() const { return priceInUSD; }
    float getPriceInRMB() const { return priceInRMB; }
    int getDiscount() const { return discount; }                        // per cent
    bool isConsumable() const { return consumable; }
    const engine::Vector<Reward*>& getRewards() const { return rewards; }

    bool isJewelStoreJewels() const;
    bool isJewelStorePack() const;
    bool isLivesStoreUnlimited() const;
    bool isPiggyBank() const;
    bool isSpecialOffer() const;
    static bool isSpecialOfferProduct(IAPProductID id);
    bool getIsPopular() const;
    bool getIsBestValue() const;

    bool containsRewardJewels() const;          // also true for a piggy bank with any reward
    bool containsRewardLives() const;           // also true for unlimited lives
    int getRewardJewels() const;                // the number in the first jewel reward
    int getLife() const;
    int getUnlimitedLife() const;               // minutes
    int getPropNum(BoostID booster) const;
    engine::Vector<Reward*> getAllProp() const; // boosters that are counted, not unlimited

private:
    void readRewards(lumaro2d::LMDictionary* counts);

    IAPProductID id;
    IAPProductID relatedID;
    std::string identifier;
    std::string name;
    float priceInUSD;
    float priceInRMB;
    int discount;
    bool consumable;
    engine::Vector<Reward*> rewards;
};
