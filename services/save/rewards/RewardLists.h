#pragma once

#include "engine/base/Vector.h"

namespace lumaro2d {
class LMArray;
}
class Reward;

// The rewards of one treasure box or one place of a race: configured, drawn when the player first sees them, and then
// saved. A missing array is an empty list, and what is no dictionary is skipped.

engine::Vector<Reward*> readConfiguredRewards(const lumaro2d::LMArray* entries);        // each has an "ID" and a "Num"

// Draws a type for each random pre-booster, timed or not. None comes again before all of its kind have come.
engine::Vector<Reward*> drawRewards(const engine::Vector<Reward*>& configured);

lumaro2d::LMArray* saveRewards(const engine::Vector<Reward*>& rewards);
engine::Vector<Reward*> loadRewards(const lumaro2d::LMArray* saved);
