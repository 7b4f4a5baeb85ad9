#pragma once

#include <string>

#include "content/tool/Drawing.h"
#include "content/tool/Output.h"

namespace content {

// Adds the work for all skeletons of the lists in `source`/skeletons: an atlas, its picture and the bones with their
// clips, moved by the motions of skeletons/motions.txt.
void addSkeletons(const std::string& source, const Drawings& drawings, Output& output);

}  // namespace content
