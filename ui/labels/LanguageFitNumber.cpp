#include "ui/labels/LanguageFitNumber.h"

#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"

using namespace engine;
using namespace lumaro2d;

LanguageFitNumber* LanguageFitNumber::create() { return finishCreate(new LanguageFitNumber, true); }

LanguageFitNumber* LanguageFitNumber::createPx(float english,
                                               std::initializer_list<std::pair<LMLanguageType, float>> others) {
    LanguageFitNumber* number = create();
    number->setNumber(px(english), LMLanguageType::English);
    for (const auto& [language, size] : others) number->setNumber(px(size), language);
    return number;
}

LMNumber LanguageFitNumber::choose() const {
    for (const LMLanguageType language : {LMLanguageManager::currentGameLanguage(), LMLanguageType::English}) {
        const auto found = values.find(language);
        if (found != values.end()) return found->second;
    }
    return {};
}
