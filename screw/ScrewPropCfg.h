#pragma once

#include "engine/base/Ref.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMDictionary;
}

// The price of a booster of the screw mode, and the screw level that unlocks it.
class ScrewPropCfg : public engine::Ref {
public:
    static ScrewPropCfg* create(lumaro2d::LMDictionary* dictionary);

    ScrewBoostID getScrewBoostID() const { return id; }
    int getPrice() const { return price; }
    int getUnlockLevel() const { return unlockLevel; }

private:
    ScrewBoostID id = kScrewBoost1;
    int price = 0;
    int unlockLevel = 0;
};
