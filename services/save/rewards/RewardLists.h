#pragma once

#include "engine/base/Vector.h"

namespace lumaro2d {
class LMArray;
}
class Reward;

// The rewards of one treasure box or one rank in a race: read from the configuration, drawn when the player first sees
// them, then saved. A null array gives an empty list; elements that are no dictionaries are skipped.

engine::Vector<Reward*> readConfiguredRewards(const lumaro2d::LMArray* entries);        // each has an "ID" and a "Num"

// Draws a type for each random pre-booster, single or unlimited. No type repeats before all of its kind were drawn.
engine::Vector<Reward*> drawRewards(const engine::Vector<Reward*>& configured);

lumaro2d::LMArray* saveRewards(const engine::Vector<Reward*>& rewards);
engine::Vector<Reward*> loadRewards(const lumaro2d::LMArray* saved);
