#pragma once

#include "framework/values/LMKeyedValues.h"

namespace lumaro2d {

// Values by number. For use in memory only: JSON and save files leave it out.
class LMDictionaryInt : public LMKeyedValues<LMDictionaryInt, int> {
public:
    using LMKeyedValues::LMKeyedValues;
};

}  // namespace lumaro2d
