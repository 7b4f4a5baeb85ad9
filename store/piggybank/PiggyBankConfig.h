#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

namespace lumaro2d {
class LMArray;
class LMDictionary;
}
enum IAPProductID : int;

// One stage of the piggy bank: how fast it fills, how much it holds, and the product that opens it.
class PiggyBankItemConfig : public engine::Ref {
public:
    explicit PiggyBankItemConfig(lumaro2d::LMDictionary* dictionary);

    virtual int getID() const { return id; }                                // the stage, from 1
    virtual IAPProductID getProductID() const { return productID; }
    virtual int getRate() const { return rate; }                            // jewels saved for each one earned
    virtual int getMinJewelNum() const { return minJewels; }                // needed to buy it; a purchase pays no less
    virtual int getMaxJewelNum() const { return maxJewels; }

private:
    int id;
    IAPProductID productID;
    int rate;
    int minJewels;
    int maxJewels;
};

// All stages of the piggy bank, in the order of the configuration.
class PiggyBankConfig : public engine::Ref {
public:
    explicit PiggyBankConfig(lumaro2d::LMArray* array);                     // no stages without an array

    virtual int getMaxStageID() const { return maxStageID; }

    const engine::Vector<PiggyBankItemConfig*>& getPiggyBankItemCfgs() const { return items; }
    PiggyBankItemConfig* getPiggyBankItemCfg(int stage) const;              // null when missing
    PiggyBankItemConfig* getPiggyBankItemCfgWithProductID(IAPProductID productID) const;

private:
    engine::Vector<PiggyBankItemConfig*> items;
    int maxStageID = 0;
};
