#pragma once

#include <string>

#include "content/tool/Output.h"

namespace content {

// Adds the work for the sounds of `source`/sounds.txt, which explains its own lines.
void addSounds(const std::string& source, Output& output);

}  // namespace content
