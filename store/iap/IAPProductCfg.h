#pragma once

#include "engine/base/Ref.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"

// Stand-in with what the services need of this class, until its owner writes it.
class IAPProductCfg : public engine::Ref {
public:
    explicit IAPProductCfg(lumaro2d::LMDictionary* dictionary)
        : id(lumaro2d::LMDictionary::tryToGetIntValue(dictionary, "ID")),
          priceInUSD(lumaro2d::LMDictionary::tryToGetFloatValue(dictionary, "PriceUSD")) {
        const auto* rewards = lumaro2d::LMDictionary::tryToGetArrayValue(dictionary, "Rewards");
        jewels = lumaro2d::LMDictionary::tryToGetIntValue(lumaro2d::LMArray::tryToGetDictionaryValue(rewards, 0), "2");
    }

    int getID() const { return id; }
    float getPriceInUSD() const { return priceInUSD; }
    int getRewardJewels() const { return jewels; }

private:
    int id;
    float priceInUSD;
    int jewels;
};
