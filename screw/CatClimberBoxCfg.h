#pragma once

#include <map>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

namespace lumaro2d {
class LMArray;
}
class Reward;

// The boxes that wait on the stairs of the screw mode's map, each with up to three rewards.
class CatClimberBoxCfg : public engine::Ref {
public:
    explicit CatClimberBoxCfg(lumaro2d::LMArray* array);
    ~CatClimberBoxCfg() override;

    engine::Vector<Reward*> getRewards(int level) const;        // empty for a level without a box

private:
    std::map<int, engine::Vector<Reward*>> boxes;               // by level
};
