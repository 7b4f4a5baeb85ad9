#pragma once

#include <map>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

namespace lumaro2d {
class LMArray;
}
class Reward;

// The reward boxes on the map of the screw levels (`CatClimberLayer`). Each box has up to three rewards.
class CatClimberBoxCfg : public engine::Ref {
public:
    explicit CatClimberBoxCfg(lumaro2d::LMArray* array);
    ~CatClimberBoxCfg() override;

    engine::Vector<Reward*> getRewards(int level) const;        // empty for a level without a box

private:
    std::map<int, engine::Vector<Reward*>> boxes;               // by level
};
