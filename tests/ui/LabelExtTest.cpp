#include "ui/labels/LabelExt.h"

#include "engine/text/FreeTypeFont.h"
#include "tests/ui/ToolkitStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {
using LabelExts = ToolkitStage;

float widthOf(const std::string& text) { return LabelExt::createWithLocalizationTTF(text, 20)->getContentSize().width; }

// "n" for the normal colour, "h" for the highlight, "-" for a blank.
std::string readColors(LabelExt* label, const Color3& highlight) {
    std::string colors;
    for (int i = 0; i < label->getLength(); ++i) {
        const Sprite* letter = label->getLetter(i);
        colors += !letter ? '-' : letter->getColor() == highlight ? 'h' : 'n';
    }
    return colors;
}
}  // namespace

// On a button the middle of the line has the same height in all languages. So capitals must lie equally high above the
// middle in all fonts.
TEST_F(LabelExts, CapitalsStandLevelInEveryLanguage) {
    using enum LMLanguageType;
    const auto getRise = [](LMLanguageType language) {
        useLanguage(language);
        FreeTypeFont* font = FreeTypeFont::get({LabelExt::getLanguageFontFile(), 100});
        const Rect capital = font->find('H')->box;
        return capital.origin.y + capital.size.height / 2 - font->getAscent() + font->getLineHeight() / 2;
    };
    const float rise = getRise(English);
    for (const auto language : {SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese, Thai}) {
        EXPECT_NEAR(getRise(language), rise, 1) << static_cast<int>(language);
    }
}

TEST_F(LabelExts, ALongTextShrinksToItsWidthAndAShortOneComesBack) {
    LabelExt* label = LabelExt::createWithLocalizationTTF("A long text", 20);
    const float width = widthOf("A long text");
    label->setPerfectWidth(width / 2);
    EXPECT_FLOAT_EQ(label->getScale(), 0.5f);
    label->setOriginalScale(0.8f);
    EXPECT_FLOAT_EQ(label->getScale(), 0.5f);
    label->setString("A");
    EXPECT_FLOAT_EQ(label->getScale(), 0.8f);
    label->setString("A long text");
    EXPECT_FLOAT_EQ(label->getScale(), 0.5f);
    label->setString("");
    EXPECT_FLOAT_EQ(label->getScale(), 0.8f);
    label->setPerfectWidth(0);
    label->setString("A long text");
    EXPECT_FLOAT_EQ(label->getScale(), 0.8f);
}

TEST_F(LabelExts, TextsWithoutBlanksBreakAnywhereInTheLanguageTheyWereMadeIn) {
    useLanguage(LMLanguageType::Japanese);
    LabelExt* japanese = LabelExt::createWithLocalizationTTF("キャンディを並べる", 20, 70);
    EXPECT_EQ(japanese->getLineCount(), 3);
    useLanguage(LMLanguageType::English);
    japanese->setString("キャンディを並べると");
    EXPECT_EQ(japanese->getLineCount(), 4);
    EXPECT_EQ(LabelExt::createWithTTF("キャンディを並べる", kFontNameJa, 20, {70, 0})->getLineCount(), 1);
}

TEST_F(LabelExts, ABlankThatEndsAWrappedLineDoesNotCount) {
    const float word = widthOf("word"), wordAndBlank = widthOf("word .") - widthOf(".");
    EXPECT_FLOAT_EQ(LabelExt::createWithLocalizationTTF("word by", 20, word + 1)->getContentSize().width, word);
    EXPECT_FLOAT_EQ(widthOf("word "), word);
    EXPECT_NEAR(widthOf("word \nby"), wordAndBlank, 0.5f);
}

TEST_F(LabelExts, LaterLinesOfAListEntryAreIndented) {
    LabelExt* label = LabelExt::createWithLocalizationTTF("- one two\none two", 20, widthOf("- one "));
    label->addIndentChars('-');
    label->setWrapLineSpaceWidth(12);
    ASSERT_EQ(label->getLineCount(), 4);
    const auto getX = [label](int index) { return label->getLetter(index)->getPosition().x; };
    EXPECT_FLOAT_EQ(getX(6) - getX(14), 12);            // both begin a wrapped line with "two"
}

TEST_F(LabelExts, ABoxMakesTheLettersAsLargeAsFit) {
    LabelExt* label = LabelExt::createWithLocalizationTTF("Swap two candies to make a row of three", 40);
    label->setPerfectDimension({200, 60});
    const float height = label->getContentSize().height, size = label->getFontConfig().size;
    EXPECT_LE(height, 60);
    FontConfig larger = label->getFontConfig();
    larger.size = size + 0.2f;
    label->setFontConfig(larger);
    EXPECT_GT(label->getContentSize().height, 60);
}

TEST_F(LabelExts, WordsAreHighlightedWithoutOverlap) {
    const Color3 normal{1, 2, 3}, highlight{200, 100, 0};
    const struct { const char* text; std::vector<std::string> words; const char* colors; } cases[] = {
        {"abab", {"ab"}, "hhhh"},
        {"aaa", {"aa"}, "hhn"},
        {"a 10% b", {"10%", ""}, "n-hhh-n"},
        {"é10", {"10"}, "nhh"},
    };
    for (const auto& [text, words, colors] : cases) {
        LabelExt* label = LabelExt::createWithLocalizationTTF(text, 20);
        label->setHighLight(words, normal, highlight);
        EXPECT_EQ(readColors(label, highlight), colors) << text;
        EXPECT_NE(label->getLetter(0)->getColor(), kWhite);
    }
    LabelExt* same = LabelExt::createWithLocalizationTTF("ab", 20);
    same->setHighLight({"ab"}, normal, normal);
    EXPECT_EQ(same->getChildrenCount(), 0);
}

TEST_F(LabelExts, AnArchedTextBendsDownwardsAtItsEnds) {
    LabelExt* label = LabelExt::createWithLocalizationTTF("ooooooo", 20);
    const float flat = label->getLetter(0)->getPosition().y;
    label->setArched(0.05f, 1);
    EXPECT_EQ(label->getLetter(0)->getPosition().y, flat);
    label->setArched(100, 1);
    const Sprite* first = label->getLetter(0);
    const Sprite* last = label->getLetter(6);
    EXPECT_NEAR(label->getLetter(3)->getPosition().y, flat, 0.1f);
    EXPECT_LT(first->getPosition().y, flat - 5);
    EXPECT_NEAR(first->getPosition().y, last->getPosition().y, 0.1f);
    EXPECT_LT(first->getRotation(), -10);
    EXPECT_GT(last->getRotation(), 10);
}

TEST_F(LabelExts, AMissingFontGivesNoLabel) {
    EXPECT_FALSE(LabelExt::createWithTTF("a", "Font/none.ttf", 20));
    EXPECT_FALSE(LabelExt::createWithBMFont("Font/none.fnt", "a"));
}
