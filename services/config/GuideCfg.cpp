#include "services/config/GuideCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMEachDictionary.h"
#include "level/model/config/TilePos.h"
#include "services/config/GuideStepCfg.h"

using namespace engine;
using namespace lumaro2d;

GuideCfg::GuideCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = dictionary->tryToGetIntValue("ID");
    levelID = dictionary->tryToGetIntValue("LevelID");
    avoidPos = GuideStepCfg::readCells(dictionary->tryToGetArrayValue("Avoid"));

    eachDictionary(dictionary->tryToGetArrayValue("Steps"), [this](LMDictionary* step) {
        steps.add(GuideStepCfg::create(step));
    });
}

GuideCfg::~GuideCfg() = default;
GuideCfg* GuideCfg::create(LMDictionary* dictionary) { return finishCreate(new GuideCfg(dictionary), true); }
