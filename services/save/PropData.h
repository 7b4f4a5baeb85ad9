#pragma once

#include "engine/base/RefPtr.h"
#include "services/config/GameTypes.h"
#include "services/save/BoosterData.h"

class PropCfg;

// What the player owns of one booster of the match-3 levels.
class PropData : public BoosterData {
public:
    PropData();
    explicit PropData(BoostID id);
    ~PropData() override;
    static PropData* create(BoostID id);

    BoostID getBoostID() const { return BoostID(getID()); }
    PropCfg* getPropCfg();                      // null for a booster without configuration
    int getUnlockLevel();
    int getPrice();                             // jewels

private:
    void dropConfiguration() override;

    engine::RefPtr<PropCfg> cfg;                // fetched when first needed
};
