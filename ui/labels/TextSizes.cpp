#include "ui/labels/TextSizes.h"

#include "framework/resolution/Px.h"
#include "ui/labels/LanguageFitNumber.h"

using namespace lumaro2d;

float TextSizes::get() const { return createNumber()->floatValue(); }

LanguageFitNumber* TextSizes::createNumber() const {
    LanguageFitNumber* number = LanguageFitNumber::createPx(size);
    for (const Exception& exception : exceptions) {
        for (const LMLanguageType language : exception.languages) number->setNumber(px(exception.size), language);
    }
    return number;
}
