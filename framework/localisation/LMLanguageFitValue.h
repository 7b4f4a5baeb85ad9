#pragma once

#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/LMFitValue.h"

namespace lumaro2d {

// The base of layout values that differ by language. It keeps only the value for the current language and, as a
// fallback, the one for English. So screens must create their values again when the language changes.
template <class Self, class Value>
class LMLanguageFitValue : public LMFitValue<Self, Value, LMLanguageType> {
protected:
    void add(const Value& value, LMLanguageType language) {
        if (language == LMLanguageManager::currentGameLanguage()) this->setExact(value);
        if (language == LMLanguageType::English) this->setFallback(value);
    }
};

}  // namespace lumaro2d
