#pragma once

#include <string>

#include "content/tool/Output.h"

namespace content {

// Adds the work for all text tables in `source`/texts: one plist for each language. A language without a text of its own
// for a key has the English one.
void addTexts(const std::string& source, Output& output);

}  // namespace content
