#pragma once

#include <string>

#include "content/tool/SkeletonList.h"

namespace content {

// Writes the bones, slots, skins and clips as the game reads them. The pictures have the parts' names; those of other
// skins stand in a folder of the skin's name. Throws std::runtime_error when a clip names an unknown motion.
std::string writeSkeleton(const Skeleton& skeleton, const Motions& motions);

}  // namespace content
