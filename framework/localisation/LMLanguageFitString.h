#pragma once

#include <string>

#include "framework/localisation/LMLanguageFitValue.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

// A text that differs by language and is given in the code, not in a table of `LMLocalizedString`.
class LMLanguageFitString : public LMLanguageFitValue<LMLanguageFitString, engine::RefPtr<LMString>> {
public:
    using LMLanguageFitValue::create;
    static LMLanguageFitString* create(const std::string& text, LMLanguageType language) {
        return engine::finishCreate(new LMLanguageFitString(text, language), true);
    }

    LMLanguageFitString() = default;
    LMLanguageFitString(const std::string& text, LMLanguageType language) { setString(text, language); }

    void setString(const std::string& text, LMLanguageType language) { add(LMString::create(text), language); }
    LMString* getString() const { return choose(); }        // null when there is none for this language or English
};

}  // namespace lumaro2d
