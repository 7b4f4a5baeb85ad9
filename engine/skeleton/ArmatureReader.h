#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/skeleton/SkeletonModel.h"

namespace engine {

// Reads the armatures of an editor's file, by name. Each becomes a skeleton, and its movements become the skeleton's
// clips. The pictures come from sheets in the same folder, which the file names. Empty when the file can't be read.
std::map<std::string, std::unique_ptr<SkeletonModel>> readArmatures(const std::string& file);

}  // namespace engine
