#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/skeleton/SkeletonModel.h"

namespace engine {

// The armatures of an editor's file by name, each as a skeleton whose clips are its movements. Their pictures come from
// the sheets that the file names beside itself. Empty when it can't be read.
std::map<std::string, std::unique_ptr<SkeletonModel>> readArmatures(const std::string& file);

}  // namespace engine
