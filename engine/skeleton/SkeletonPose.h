#pragma once

#include <vector>

#include <glm/mat3x2.hpp>

#include "engine/skeleton/SkeletonModel.h"

namespace engine {

// The skeleton's pose at a time of a clip. Bones and slots that the clip doesn't change have the pose of `setup`.
Pose poseSkeleton(const SkeletonModel& model, const SkeletonClip& clip, float time);

// Blends two poses: a share of 0 gives the first, 1 the second. Attachments are those of the second.
Pose mixPoses(const Pose& from, const Pose& to, float share);

// For each bone, the transform from its own points to the skeleton's.
std::vector<glm::mat3x2> getBoneTransforms(const SkeletonModel& model, const Pose& pose);

}  // namespace engine
