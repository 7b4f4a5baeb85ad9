#include "screw/ScrewPropCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMDictionary.h"

using namespace lumaro2d;

ScrewPropCfg* ScrewPropCfg::create(LMDictionary* dictionary) {
    auto* cfg = new ScrewPropCfg();
    if (dictionary) {
        cfg->id = ScrewBoostID(dictionary->tryToGetIntValue("id"));
        cfg->price = dictionary->tryToGetIntValue("price");
        cfg->unlockLevel = dictionary->tryToGetIntValue("unlock");
    }
    return engine::finishCreate(cfg, true);
}
