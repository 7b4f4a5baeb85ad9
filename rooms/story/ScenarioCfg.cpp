#include "rooms/story/ScenarioCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "rooms/story/ScenarioStepCfg.h"

using namespace engine;
using namespace lumaro2d;

ScenarioCfg::ScenarioCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = ScenarioID(dictionary->tryToGetIntValue("ID"));
    const auto* list = dictionary->tryToGetArrayValue("Steps");
    if (!list) return;
    for (Ref* element : *list) {
        auto* entry = dynamic_cast<LMDictionary*>(element);
        if (!entry) continue;
        auto* step = ScenarioStepCfg::create(entry);
        steps.set(step->getStepID(), step);
    }
}

ScenarioCfg::~ScenarioCfg() = default;
ScenarioCfg* ScenarioCfg::create(LMDictionary* dictionary) { return finishCreate(new ScenarioCfg(dictionary), true); }
