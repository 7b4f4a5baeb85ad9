#pragma once

#include "framework/values/LMKeyedValues.h"

namespace lumaro2d {

// Values by number. Lives in memory only: JSON and the archive leave it out.
class LMDictionaryInt : public LMKeyedValues<LMDictionaryInt, int> {
public:
    using LMKeyedValues::LMKeyedValues;
};

}  // namespace lumaro2d
