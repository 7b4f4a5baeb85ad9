#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMDictionary;
}

// One booster of the match-3 levels: what it costs and from which level on the player has it.
class PropCfg : public engine::Ref {
public:
    static PropCfg* create(lumaro2d::LMDictionary* dictionary);

    BoostID getBoostID() const { return id; }
    int getPrice() const { return price; }              // jewels
    int getUnlockLevel() const { return unlockLevel; }
    std::string getUmengName() const;                   // its name in analytics; empty for an unknown booster

private:
    explicit PropCfg(lumaro2d::LMDictionary* dictionary);

    BoostID id = kBoostSpiralCandy;
    int price = 0;
    int unlockLevel = 0;
};
