#pragma once

#include <string>

#include "framework/values/LMKeyedValues.h"

namespace lumaro2d {

// Values by name. Configuration records and JSON objects are dictionaries, and save records become one to be stored.
class LMDictionary : public LMKeyedValues<LMDictionary, std::string> {
public:
    using LMKeyedValues::LMKeyedValues;
};

}  // namespace lumaro2d
