#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class GuideStepCfg;
class TilePos;

// One tutorial: the level that it belongs to, and its steps in order.
class GuideCfg : public engine::Ref {
public:
    ~GuideCfg() override;
    static GuideCfg* create(lumaro2d::LMDictionary* dictionary);

    virtual GuideID getGuideID() { return id; }
    virtual int getLevelID() { return levelID; }
    const engine::Vector<GuideStepCfg*>& getAllSteps() const { return steps; }
    const engine::Vector<TilePos*>& getAvoidBoostPos() const { return avoidPos; }

private:
    explicit GuideCfg(lumaro2d::LMDictionary* dictionary);

    GuideID id = 0;
    int levelID = 0;
    engine::Vector<GuideStepCfg*> steps;
    engine::Vector<TilePos*> avoidPos;
};
