#pragma once

#include "engine/base/RefPtr.h"
#include "framework/values/LMDictionary.h"

enum ScenarioID : int {};

// Stand-in with what the services need of this class, until its owner writes it.
class ScenarioCfg : public engine::Ref {
public:
    static ScenarioCfg* create(lumaro2d::LMDictionary* dictionary) {
        auto* cfg = new ScenarioCfg();
        cfg->id = ScenarioID(lumaro2d::LMDictionary::tryToGetIntValue(dictionary, "ID"));
        return engine::finishCreate(cfg, true);
    }
    ScenarioID getScenarioID() const { return id; }

private:
    ScenarioID id = ScenarioID(0);
};
