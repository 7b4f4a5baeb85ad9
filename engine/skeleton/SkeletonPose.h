#pragma once

#include <vector>

#include <glm/mat3x2.hpp>

#include "engine/skeleton/SkeletonModel.h"

namespace engine {

// The skeleton as a clip has it at a moment: what the clip doesn't move stands as it was drawn.
Pose poseSkeleton(const SkeletonModel& model, const SkeletonClip& clip, float time);

// From one pose, at 0, to another, at 1. Attachments are those of the second.
Pose mixPoses(const Pose& from, const Pose& to, float share);

// From each bone's points to the skeleton's.
std::vector<glm::mat3x2> placeBones(const SkeletonModel& model, const Pose& pose);

}  // namespace engine
