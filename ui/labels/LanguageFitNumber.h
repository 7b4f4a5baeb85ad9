#pragma once

#include <initializer_list>
#include <map>
#include <utility>

#include "engine/base/Ref.h"
#include "framework/localisation/LMLanguageType.h"
#include "framework/values/LMNumber.h"

// A number that differs by language, mostly the size of a text. It is looked up at each reading, so one object serves
// across a change of language. The English value stands for every language without one of its own.
class LanguageFitNumber : public engine::Ref {
public:
    static LanguageFitNumber* create();

    // Font sizes as screens are drawn: `createPx(78, {{LMLanguageType::Thai, 92}})`, see `px`.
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
