#pragma once

#include <string>

#include "content/tool/Output.h"

namespace content {

// Adds the jobs that make the sounds of `source`/sounds.txt. The top of that file explains its format.
void addSounds(const std::string& source, Output& output);

}  // namespace content
