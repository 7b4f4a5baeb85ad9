#pragma once

#include <string>

#include "content/tool/Drawing.h"
#include "content/tool/Output.h"

namespace content {

// Adds the jobs that make the fonts of `source`/bitmap-fonts.txt: a ".fnt" file and its texture in each resolution.
void addBitmapFonts(const std::string& source, const Drawings& drawings, Output& output);

}  // namespace content
