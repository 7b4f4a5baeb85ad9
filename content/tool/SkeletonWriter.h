#pragma once

#include <string>

#include "content/tool/SkeletonList.h"

namespace content {

// Returns the bones, slots, skins and clips as JSON, in the format that the game reads. In the figure's atlas a picture
// has to have the name of its part, or "SKIN/PART" if it belongs to another skin than the default one. Throws
// std::runtime_error when a clip names an unknown motion.
std::string writeSkeleton(const Skeleton& skeleton, const Motions& motions);

}  // namespace content
