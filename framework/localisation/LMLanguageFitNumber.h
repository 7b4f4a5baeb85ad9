#pragma once

#include "framework/localisation/LMLanguageFitValue.h"
#include "framework/values/LMNumber.h"

namespace lumaro2d {

// A number that differs by language, a font size for example: given for English and each language that needs another.
class LMLanguageFitNumber : public LMLanguageFitValue<LMLanguageFitNumber, LMNumber> {
public:
    using LMLanguageFitValue::create;
    static LMLanguageFitNumber* create(LMNumberValue auto value, LMLanguageType language) {
        return create(LMNumber(value), language);
    }

    LMLanguageFitNumber() = default;
    LMLanguageFitNumber(LMNumberValue auto value, LMLanguageType language) { setNumber(value, language); }
    LMLanguageFitNumber(const LMNumber& value, LMLanguageType language) { add(value, language); }

    void setNumber(LMNumberValue auto value, LMLanguageType language) { add(LMNumber(value), language); }

    int intValue() const { return choose().intValue(); }
    float floatValue() const { return choose().floatValue(); }
    double doubleValue() const { return choose().doubleValue(); }
    bool boolValue() const { return choose().boolValue(); }
};

}  // namespace lumaro2d
