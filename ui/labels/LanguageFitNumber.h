#pragma once

#include <initializer_list>
#include <map>
#include <utility>

#include "engine/base/Ref.h"
#include "framework/localisation/LMLanguageType.h"
#include "framework/values/LMNumber.h"

// A number that depends on the language, mostly a font size. Each reading returns the value for the current language,
// so the object stays valid when the language changes. Languages without a value use the English one.
class LanguageFitNumber : public engine::Ref {
public:
    static LanguageFitNumber* create();

    // Takes lengths for `px`: `createPx(78, {{LMLanguageType::Thai, 92}})`.
    static LanguageFitNumber* createPx(float english,
                                       std::initializer_list<std::pair<lumaro2d::LMLanguageType, float>> others = {});

    void setNumber(lumaro2d::LMNumberValue auto value, lumaro2d::LMLanguageType language) {
        values[language] = lumaro2d::LMNumber(value);
    }

    // 0 when neither the current language nor English has a value.
    int intValue() const { return choose().intValue(); }
    float floatValue() const { return choose().floatValue(); }
    double doubleValue() const { return choose().doubleValue(); }
    bool boolValue() const { return choose().boolValue(); }

private:
    lumaro2d::LMNumber choose() const;

    std::map<lumaro2d::LMLanguageType, lumaro2d::LMNumber> values;
};
