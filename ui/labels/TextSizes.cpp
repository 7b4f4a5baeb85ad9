#include "ui/labels/TextSizes.h"

#include "framework/resolution/Px.h"
#include "ui/labels/LanguageFitNumber.h"

using namespace lumaro2d;

float TextSizes::get() const { return createNumber()->floatValue(); }

LanguageFitNumber* TextSizes::createNumber() const {
    LanguageFitNumber* number = LanguageFitNumber::createPx(size);
    for (const LanguageSize& entry : languageSizes) {
        for (const LMLanguageType language : entry.languages) number->setNumber(px(entry.size), language);
    }
    return number;
}
