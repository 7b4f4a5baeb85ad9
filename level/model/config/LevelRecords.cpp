#include "level/model/config/LevelRecords.h"

#include <algorithm>

#include "level/model/elements/ElementCode.h"

using namespace engine;
using namespace lumaro2d;

static int limitNumber(int number, int low, int high) {
    return ElementCode::limit(number, low, high, std::clamp(number, low, high));
}

int readLevelNumber(const LMDictionary* from, const char* key, int missing) {
    constexpr int kMost = 1000000;
    return limitNumber(LMDictionary::tryToGetIntValue(from, key, missing), -kMost, kMost);
}

int readLevelSize(const LMDictionary* from, const char* key, int missing, int most) {
    return limitNumber(LMDictionary::tryToGetIntValue(from, key, missing), 0, most);
}

void writeLevelNumber(LMDictionary* to, const char* key, int number) {
    to->set(LMString::create(std::to_string(number)), key);
}
