#include "services/save/ScrewPropData.h"

#include "screw/ScrewPropCfg.h"
#include "services/config/DataConfig.h"

using namespace engine;

ScrewPropData::ScrewPropData() : ScrewPropData(kScrewBoostNone) {}
ScrewPropData::ScrewPropData(ScrewBoostID id) : BoosterData(id) {}
ScrewPropData::~ScrewPropData() = default;
ScrewPropData* ScrewPropData::create(ScrewBoostID id) { return finishCreate(new ScrewPropData(id), true); }

ScrewPropCfg* ScrewPropData::getScrewPropCfg() {
    if (!cfg) cfg = DataConfig::shareInstance()->getScrewPropCfg(getScrewBoostID());
    return cfg;
}

int ScrewPropData::getUnlockLevel() { return getScrewPropCfg() ? cfg->getUnlockLevel() : 0; }
int ScrewPropData::getPrice() { return getScrewPropCfg() ? cfg->getPrice() : 0; }
void ScrewPropData::dropConfiguration() { cfg = nullptr; }
