#include "rooms/story/ScenarioCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMEachDictionary.h"
#include "rooms/story/ScenarioStepCfg.h"

using namespace engine;
using namespace lumaro2d;

ScenarioCfg::ScenarioCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = ScenarioID(dictionary->tryToGetIntValue("ID"));
    eachDictionary(dictionary->tryToGetArrayValue("Steps"), [this](LMDictionary* entry) {
        auto* step = ScenarioStepCfg::create(entry);
        steps.set(step->getStepID(), step);
    });
}

ScenarioCfg::~ScenarioCfg() = default;
ScenarioCfg* ScenarioCfg::create(LMDictionary* dictionary) { return finishCreate(new ScenarioCfg(dictionary), true); }
