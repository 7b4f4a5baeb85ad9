#pragma once

#include <string>

#include "framework/values/LMKeyedValues.h"

namespace lumaro2d {

// Values by name: every configuration record, JSON object and save record while it is stored.
class LMDictionary : public LMKeyedValues<LMDictionary, std::string> {
public:
    using LMKeyedValues::LMKeyedValues;
};

}  // namespace lumaro2d
