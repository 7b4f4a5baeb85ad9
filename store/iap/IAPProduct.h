#pragma once

#include "engine/base/RefPtr.h"
#include "store/iap/IAPProductCfg.h"

// Stand-in with what the services need of this class, until its owner writes it.
class IAPProduct : public engine::Ref {
public:
    static IAPProduct* create(IAPProductCfg* cfg) { return engine::finishCreate(new IAPProduct(cfg), true); }

    int getID() const { return cfg ? cfg->getID() : 0; }
    float getPriceInUSD() const { return cfg ? cfg->getPriceInUSD() : 0; }
    int getRewardDiamonds() const { return cfg ? cfg->getRewardJewels() : 0; }

private:
    explicit IAPProduct(IAPProductCfg* cfg) : cfg(cfg) {}

    engine::RefPtr<IAPProductCfg> cfg;
};
