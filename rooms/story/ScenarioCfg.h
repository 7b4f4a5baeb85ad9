#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}
class ScenarioStepCfg;

// Story scenes are numbered in the order in which they are told. The configuration of a room names its scenes.
enum ScenarioID : int {
    kScenarioNone = 0,
    kScenarioOpening = 1,                           // before the first room
};

// One scene of the story: characters who speak a line in each step.
class ScenarioCfg : public engine::Ref {
public:
    static ScenarioCfg* create(lumaro2d::LMDictionary* dictionary);
    ~ScenarioCfg() override;

    virtual ScenarioID getScenarioID() const { return id; }
    const engine::Map<int, ScenarioStepCfg*>& getAllSteps() const { return steps; }     // played from 1 upwards

private:
    explicit ScenarioCfg(lumaro2d::LMDictionary* dictionary);

    engine::Map<int, ScenarioStepCfg*> steps;
    ScenarioID id = kScenarioOpening;
};
