#pragma once

#include "engine/base/RefPtr.h"
#include "framework/values/LMDictionary.h"
#include "services/config/GameTypes.h"

// Stand-in with what the services need of this class, until its owner writes it.
class ScrewPropCfg : public engine::Ref {
public:
    static ScrewPropCfg* create(lumaro2d::LMDictionary* dictionary) {
        auto* cfg = new ScrewPropCfg();
        cfg->id = ScrewBoostID(lumaro2d::LMDictionary::tryToGetIntValue(dictionary, "id"));
        cfg->price = lumaro2d::LMDictionary::tryToGetIntValue(dictionary, "price");
        cfg->unlock = lumaro2d::LMDictionary::tryToGetIntValue(dictionary, "unlock");
        return engine::finishCreate(cfg, true);
    }
    ScrewBoostID getScrewBoostID() const { return id; }
    int getUnlockLevel() const { return unlock; }
    int getPrice() const { return price; }

private:
    ScrewBoostID id = kScrewBoost1;
    int price = 0, unlock = 0;
};
