#include "services/config/PropCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMDictionary.h"

using namespace engine;
using namespace lumaro2d;

PropCfg::PropCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = BoostID(dictionary->tryToGetIntValue("id"));
    price = dictionary->tryToGetIntValue("price");
    unlockLevel = dictionary->tryToGetIntValue("unlock");
}

PropCfg* PropCfg::create(LMDictionary* dictionary) { return finishCreate(new PropCfg(dictionary), true); }

std::string PropCfg::getUmengName() const {
    switch (id) {
        case kBoostSpiralCandy: return "Booster_Striped_SpiralCandy";
        case kBoostRainbowCandy: return "Booster_RainbowCandy";
        case kBoostDoubleButterfly: return "Booster_DoubleButterfly";
        case kBoostHammer: return "Prop_Hammer";
        case kBoostCrossHammer: return "Prop_CrossHammer";
        case kBoostGlove: return "Glove";
        default: return "";
    }
}
