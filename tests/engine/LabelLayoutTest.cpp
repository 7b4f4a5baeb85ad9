#include <filesystem>
#include <fstream>
#include <iterator>
#include <random>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Utf8.h"
#include "engine/text/FreeTypeFont.h"
#include "engine/text/RightToLeft.h"
#include "engine/text/TextLayout.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
constexpr const char* kFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";

// Every letter is 10 wide, every line 20 high, of which 5 lie below the baseline. The font has neither "?" nor "}".
class SquareFont : public Font {
public:
    std::optional<GlyphMetrics> find(char32_t letter) override {
        if (letter == 0 || letter == '?' || letter == '}') return std::nullopt;
        return GlyphMetrics{10, {{0, 0}, {10, 10}}};
    }
    float getKerning(char32_t left, char32_t right) override { return left == 'A' && right == 'V' ? -3 : 0; }
    float getAscent() const override { return 15; }
    float getLineHeight() const override { return 20; }
    GlyphPicture getPicture(char32_t) override { return {}; }
    bool hasEffects() const override { return false; }
};

std::u32string decode(const std::string& text) {
    std::u32string letters;
    EXPECT_TRUE(Utf8::decode(text, letters));
    return letters;
}

TextLayout layOut(const std::string& text, const TextRules& rules) {
    SquareFont font;
    return layOutText(decode(text), font, rules);
}

std::vector<std::string> getLines(const std::string& text, const TextRules& rules) {
    const std::u32string letters = decode(text);
    std::vector<std::string> lines;
    for (const TextLine& line : layOut(text, rules).lines) {
        lines.push_back(Utf8::encode(letters.substr(line.begin, line.end - line.begin)));
    }
    return lines;
}

TEST(TextLayout, BreaksWhereReadersExpectIt) {
    struct Case {
        const char* text;
        float width;
        bool anywhere;
        std::vector<std::string> lines;
    };
    const Case cases[] = {
        {"aa bb cc", 50, false, {"aa bb ", "cc"}},
        {"aa bb cc", 0, false, {"aa bb cc"}},
        {"aa    bb", 30, false, {"aa    ", "bb"}},                  // all spaces stay at the end of the line
        {"a aaaaaa b", 40, false, {"a ", "aaaaaa ", "b"}},          // a word that is too long has its own line
        {"a\n\nb", 40, false, {"a", "", "b"}},
        {"a\n", 40, false, {"a", ""}},
        {"日本語です", 20, false, {"日本語です"}},
        {"日本語です", 20, true, {"日本", "語で", "す"}},
        {"日本語です。", 50, true, {"日本語で", "す。"}},
        {"日本「語って」", 30, true, {"日本", "「語っ", "て」"}},
        {"日本10語", 30, true, {"日本", "10語"}},
        {"กก\u200Bกกก\u200Bก", 40, true, {"กก\u200B", "กกก\u200Bก"}},      // breaks only at the marked ends of words
        {"กกี่ก", 30, true, {"ก", "กี่", "ก"}},                         // vowel and tone signs stay with their letter
    };
    for (const Case& one : cases) {
        TextRules rules;
        rules.maxLineWidth = one.width;
        rules.breaksAnywhere = one.anywhere;
        EXPECT_EQ(getLines(one.text, rules), one.lines) << one.text;
    }
}

TEST(TextLayout, SizeIsTheLongestLineByAllLines) {
    EXPECT_EQ(layOut("", {}).size, Size());
    EXPECT_EQ(layOut("a??b", {}).size, (Size{20, 20}));             // letters that the font lacks take no width
    EXPECT_EQ(layOut("AVA", {}).size, (Size{27, 20}));
    EXPECT_EQ(layOut("a\r\bbc", {}).size, (Size{20, 20}));          // "\b" puts "b" at the position of "c"
    TextRules rules;
    rules.lineSpacing = -4;
    rules.letterSpacing = 1;
    EXPECT_EQ(layOut("aa\nbbb\nc", rules).size, (Size{33, 52}));
    rules.box = {100, 0};
    EXPECT_EQ(layOut("aa", rules).size, (Size{100, 20}));
}

TEST(TextLayout, SignsAndBracketsNeedNoPartner) {
    for (const char* text : {"?\u064E", "\u064E", "\u0E48", "\u0E48\u0E33", "אב{", "\n\u064E"}) {
        for (const TextLayout::Letter& letter : layOut(text, {}).letters) EXPECT_NE(letter.glyph, U'}') << text;
    }
}

TEST(TextLayout, ThaiSignsLeaveRoomForTallStems) {
    const TextLayout low = layOut("กุ้กี่ก", {}), tall = layOut("ปุ้ปี่ก", {});
    const bool standsAbove[] = {false, false, true, false, true, true, false};
    for (int i = 0; i < 7; ++i) EXPECT_EQ(tall.letters[i].pen.x < low.letters[i].pen.x, standsAbove[i]) << i;
}

TEST(TextLayout, MeasuredWidthIsWideEnough) {
    const std::u32string text = decode("Room for 3 more stars, please");
    FreeTypeFont* font = FreeTypeFont::get({kFont, 27.3f});
    TextRules rules;
    const float width = layOutText(text, *font, rules).size.width;
    rules.maxLineWidth = width;
    EXPECT_EQ(layOutText(text, *font, rules).lines.size(), 1u);
    rules.maxLineWidth = width - 1;
    EXPECT_EQ(layOutText(text, *font, rules).lines.size(), 2u);
}

TEST(TextLayout, AlignsLinesInTheBox) {
    TextRules rules;
    rules.box = {50, 100};
    rules.alignment = {0.5f, 1};
    const TextLayout layout = layOut("aaa\nb", rules);
    EXPECT_EQ(layout.letters[0].pen, Vec2(10, 25));                 // baselines are 5 above the foot of a line
    EXPECT_EQ(layout.letters[4].pen, Vec2(20, 5));
    rules.alignment = {1, 0};
    EXPECT_EQ(layOut("aaa\nb", rules).letters[4].pen, Vec2(40, 65));
}

TEST(TextLayout, HooksShapeWrappedLines) {
    TextRules rules;
    rules.maxLineWidth = 50;
    rules.alignment = {1, 0};
    rules.lineWidth = [](float width, float spaces, bool byLineFeed) { return byLineFeed ? width : width - spaces; };
    rules.wrapIndent = [](const std::u32string& starts) { return starts.find('-') == starts.npos ? 0.0f : 15.0f; };
    const TextLayout layout = layOut("- aa bb\ncc  \nddd ee", rules);
    ASSERT_EQ(layout.lines.size(), 5u);
    const float widths[] = {40, 35, 40, 30, 20};                    // "- aa", indented "bb", "cc  ", "ddd", "ee"
    for (int i = 0; i < 5; ++i) EXPECT_EQ(layout.lines[i].width, widths[i]) << i;
    EXPECT_EQ(layout.letters[5].pen.x, 20);                         // "bb" ends at the right edge too
}

TEST(RightToLeft, ArabicLettersJoin) {
    EXPECT_EQ(joinArabic(U"محمد"), U"\uFEE3\uFEA4\uFEE4\uFEAA");
    EXPECT_EQ(joinArabic(U"دار"), U"\uFEA9\uFE8D\uFEAD");           // none of these joins the letter after it
    EXPECT_EQ(joinArabic(U"سلام"), std::u32string(U"\uFEB3\uFEFC\0\uFEE1", 4));     // lam and alef share a glyph
    EXPECT_EQ(joinArabic(U"بَب"), U"\uFE91\u064E\uFE90");           // letters also join across a vowel sign
}

TEST(RightToLeft, LinesReadFromTheirOwnSide) {
    struct Case {
        std::u32string line, shown;
    };
    const Case cases[] = {
        {U"אבג", U"גבא"},
        {U"אב 12.5 גד", U"דג 12.5 בא"},
        {U"אב (גד)", U"(דג) בא"},
        {U"אב Level 5!", U"!Level 5 בא"},
        {U"Level 5 אב 7 גד!", U"Level 5 דג 7 בא!"},
        {U"אב 50%", U"50% בא"},
        {U"\u0661\u066C\u0662\u0664\u0669\u066B\u0665 \u062C",                 // 1,249.5
         U"\u062C \u0661\u066C\u0662\u0664\u0669\u066B\u0665"},
    };
    for (const Case& one : cases) {
        std::u32string line = one.line, shown;
        for (const int index : orderVisually(line)) shown += line[index];
        EXPECT_EQ(Utf8::encode(shown), Utf8::encode(one.shown));
    }
}

std::string readMonoFont() {
    std::ifstream original("/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf", std::ios::binary);
    return {std::istreambuf_iterator<char>(original), {}};
}

// Of a large font only the beginning is read, and the rest when a letter needs it.
TEST(FontFile, LettersAreFoundWhereverTheyLie) {
    std::string bytes = readMonoFont();
    const size_t entry = bytes.find("glyf");                        // the table's name, checksum, offset and length
    ASSERT_NE(entry, std::string::npos);
    const auto readNumber = [&](size_t at) {
        size_t number = 0;
        for (size_t i = at; i < at + 4; ++i) number = number << 8 | static_cast<uint8_t>(bytes[i]);
        return number;
    };
    const std::string outlines = bytes.substr(readNumber(entry + 8), readNumber(entry + 12));
    constexpr size_t kFarAway = 3'000'000;
    for (int i = 0; i < 4; ++i) bytes[entry + 8 + i] = static_cast<char>(kFarAway >> (24 - 8 * i));
    bytes.resize(kFarAway);
    const TestFolder folder;
    const std::string path = folder.write("large.ttf", bytes + outlines), elsewhere = path + ".away";

    const AutoreleasePool pool;
    FontFile* font = FontFile::open(path);
    ASSERT_TRUE(font);
    std::filesystem::rename(path, elsewhere);
    EXPECT_FALSE(font->find('a'));
    std::filesystem::rename(elsewhere, path);                       // after a failed read the letter is tried again
    EXPECT_TRUE(font->find('a'));
    EXPECT_GT(font->draw('a', 40, 0).width, 10);
}

// A library reads the fonts, but our code draws what it returns for a damaged one.
TEST(FontFile, DamagedFilesDoNoHarm) {
    const std::string good = readMonoFont();
    ASSERT_FALSE(good.empty());
    const TestFolder folder;
    const LogLines log;
    std::mt19937 random(7);
    int opened = 0;
    for (int round = 0; round < 60; ++round) {
        const AutoreleasePool pool;
        std::string bad = good.substr(0, round % 4 ? good.size() : random() % good.size());
        for (int i = 0; i < 1 << round % 12; ++i) bad[random() % (i % 2 ? bad.size() : 2000)] = static_cast<char>(random());
        FontFile* font = FontFile::open(folder.write(std::to_string(round) + ".ttf", bad));
        if (!font) continue;
        ++opened;
        for (char32_t letter = 32; letter < 127; ++letter) {
            font->find(letter);
            font->getKerning(letter, 'A');
            const FontFile::Bitmap bitmap = font->draw(letter, 40, 3);
            EXPECT_EQ(bitmap.pixels.size(), static_cast<size_t>(bitmap.width) * bitmap.height * 4);
        }
    }
    EXPECT_GT(opened, 10);
}

}  // namespace
