#pragma once

#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/LMFitValue.h"

namespace lumaro2d {

// The base of layout values that differ by language. A value counts when it is given for English, as the fallback, or
// for the language that is current at that moment; others are dropped, so screens build them anew after a change.
template <class Self, class Value>
class LMLanguageFitValue : public LMFitValue<Self, Value, LMLanguageType> {
protected:
    void add(const Value& value, LMLanguageType language) {
        if (language == LMLanguageManager::currentGameLanguage()) this->setExact(value);
        if (language == LMLanguageType::English) this->setFallback(value);
    }
};

}  // namespace lumaro2d
