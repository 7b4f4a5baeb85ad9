#include "level/model/config/CandyColors.h"

#include <algorithm>
#include <numeric>
#include <string>

#include "framework/values/LMNumber.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/LevelRecords.h"
#include "level/model/elements/ElementCode.h"

using namespace lumaro2d;

ElementColor pickCandyColor(const CandyColors& colors) {
    const int sum = std::accumulate(colors.begin(), colors.end(), 0, [](int before, const auto& entry) {
        return before + entry.second;
    });
    if (sum <= 0) return kElementColorRed;

    const int drawn = LMRandom::randomIntBetween(1, sum);
    int reached = 0;
    for (const auto& [color, weight] : colors) {
        if (color < kElementColorRed || color > kElementColorPurple) continue;
        reached += weight;
        if (reached >= drawn) return color;
    }
    return kElementColorRed;
}

CandyColors readCandyColors(const LMDictionary* dictionary) {
    CandyColors colors;
    if (!dictionary) return colors;
    for (const auto& entry : *dictionary) {
        const int number = LMString::intValue(entry.first);
        const int color = ElementCode::limit(number, kElementColorRed, kElementColorPurple, kElementColorNone);
        if (color == kElementColorNone) continue;
        colors[ElementColor(color)] = readLevelNumber(dictionary, entry.first.c_str());
    }
    return colors;
}

LMDictionary* writeCandyColors(const CandyColors& colors) {
    auto* dictionary = LMDictionary::create();
    for (const auto& [color, weight] : colors) dictionary->set(LMNumber::create(weight), std::to_string(color));
    return dictionary;
}
