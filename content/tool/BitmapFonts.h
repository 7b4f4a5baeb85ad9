#pragma once

#include <string>

#include "content/tool/Drawing.h"
#include "content/tool/Output.h"

namespace content {

// Adds the work for the fonts of `source`/bitmap-fonts.txt, in every resolution: a ".fnt" file and its texture each.
void addBitmapFonts(const std::string& source, const Drawings& drawings, Output& output);

}  // namespace content
