#pragma once

#include <map>

#include "level/model/elements/ElementTypes.h"

namespace lumaro2d {
class LMDictionary;
}

// Candy colours, each with a weight: its chance when a random colour is picked.
using CandyColors = std::map<ElementColor, int>;

// Picks a random colour by weight. Red when no colour has a weight above 0.
ElementColor pickCandyColor(const CandyColors& colors);

CandyColors readCandyColors(const lumaro2d::LMDictionary* dictionary);      // skips colours that don't exist
lumaro2d::LMDictionary* writeCandyColors(const CandyColors& colors);
