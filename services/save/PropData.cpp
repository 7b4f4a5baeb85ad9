#include "services/save/PropData.h"

#include "services/config/DataConfig.h"
#include "services/config/PropCfg.h"

using namespace engine;

PropData::PropData() : PropData(kBoostNone) {}
PropData::PropData(BoostID id) : BoosterData(id) {}
PropData::~PropData() = default;
PropData* PropData::create(BoostID id) { return finishCreate(new PropData(id), true); }

PropCfg* PropData::getPropCfg() {
    if (!cfg) cfg = DataConfig::shareInstance()->getPropCfg(getBoostID());
    return cfg;
}

int PropData::getUnlockLevel() { return getPropCfg() ? cfg->getUnlockLevel() : 0; }
int PropData::getPrice() { return getPropCfg() ? cfg->getPrice() : 0; }
void PropData::dropConfiguration() { cfg = nullptr; }
