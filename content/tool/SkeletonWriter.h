#pragma once

#include <string>

#include "content/tool/SkeletonList.h"

namespace content {

// Returns the bones, slots, skins and clips as JSON, in the format that the game reads. Its atlas has to name each
// picture like its part, and in other skins than the default "SKIN/PART". Throws std::runtime_error when a clip names
// an unknown motion.
std::string writeSkeleton(const Skeleton& skeleton, const Motions& motions);

}  // namespace content
