#pragma once

#include <string>

#include "content/tool/Drawing.h"
#include "content/tool/Output.h"

namespace content {

// Adds the jobs that make all skeletons of the lists in `source`/skeletons. Each skeleton has an atlas, the atlas's
// textures, and a JSON file with bones and clips. The clips use the motions of skeletons/motions.txt.
void addSkeletons(const std::string& source, const Drawings& drawings, Output& output);

}  // namespace content
