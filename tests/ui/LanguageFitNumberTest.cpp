#include "ui/labels/LanguageFitNumber.h"

#include "framework/resolution/LMResNumber.h"
#include "framework/resolution/Px.h"
#include "tests/ui/ToolkitStage.h"

using namespace lumaro2d;

using LanguageFitNumbers = ToolkitStage;

TEST_F(LanguageFitNumbers, EnglishStandsInForLanguagesWithoutANumber) {
    LanguageFitNumber* number = LanguageFitNumber::create();
    number->setNumber(30, LMLanguageType::French);
    EXPECT_EQ(number->intValue(), 0);
    number->setNumber(40.5f, LMLanguageType::English);
    EXPECT_EQ(number->floatValue(), 40.5f);
    useLanguage(LMLanguageType::German);
    EXPECT_EQ(number->floatValue(), 40.5f);
    useLanguage(LMLanguageType::French);
    EXPECT_EQ(number->floatValue(), 30);
    number->setNumber(44, LMLanguageType::English);
    EXPECT_EQ(number->intValue(), 30);
}

TEST_F(LanguageFitNumbers, SizesAreGivenAsTheyWereDrawn) {
    LanguageFitNumber* size = LanguageFitNumber::createPx(162, {{LMLanguageType::Thai, 324}});
    EXPECT_FLOAT_EQ(size->floatValue(), 48);
    EXPECT_FLOAT_EQ(size->floatValue(), LMResNumber::createFloatValue(162, 304));
    useLanguage(LMLanguageType::Thai);
    EXPECT_FLOAT_EQ(size->floatValue(), 96);
}
