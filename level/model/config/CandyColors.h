#pragma once

#include <map>

#include "level/model/elements/ElementTypes.h"

namespace lumaro2d {
class LMDictionary;
}

// Candy colours with the weights by which they are drawn.
using CandyColors = std::map<ElementColor, int>;

// Red when there is no weight to draw by.
ElementColor drawCandyColor(const CandyColors& colors);

CandyColors readCandyColors(const lumaro2d::LMDictionary* dictionary);      // skips colours that don't exist
lumaro2d::LMDictionary* writeCandyColors(const CandyColors& colors);
