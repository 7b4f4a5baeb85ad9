#pragma once

#include <string>

#include "engine/skeleton/SkeletonModel.h"

namespace engine {

// Reads the skeleton tool's JSON text into the model and multiplies all lengths by `scale`. False when it is no
// skeleton. What the engine doesn't draw is skipped.
bool readSkeleton(std::string json, const SkeletonAtlas& atlas, float scale, SkeletonModel& model);

}  // namespace engine
