#include "ui/labels/LabelExt.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "engine/render/ProgramState.h"
#include "engine/render/Texture.h"
#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "ui/shaders/LMShaders.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

// These languages write without blanks between words.
static bool isWrittenWithoutBlanks(LMLanguageType language) {
    return language == LMLanguageType::SimpleChinese || language == LMLanguageType::TraditionalChinese ||
           language == LMLanguageType::Japanese || language == LMLanguageType::Thai;
}

LabelExt::LabelExt(Align hAlignment, VerticalAlign vAlignment) : Label(hAlignment, vAlignment) {
    setBreaksAnywhere(isWrittenWithoutBlanks(LMLanguageManager::currentGameLanguage()));
}

LabelExt* LabelExt::createWithTTF(const std::string& text, const std::string& fontFile, float fontSize,
                                  const Size& dimensions, Align hAlignment, VerticalAlign vAlignment) {
    auto* label = new LabelExt(hAlignment, vAlignment);
    return finishCreate(label, label->initWithFont({fontFile, fontSize}, text, dimensions));
}

LabelExt* LabelExt::createWithTTF(const FontConfig& ttfConfig, const std::string& text, Align hAlignment,
                                  float maxLineWidth) {
    auto* label = new LabelExt(hAlignment);
    label->setMaxLineWidth(maxLineWidth);
    return finishCreate(label, label->initWithFont(ttfConfig, text));
}

LabelExt* LabelExt::createWithBMFont(const std::string& bmfontFile, const std::string& text, Align hAlignment,
                                     float maxLineWidth) {
    auto* label = new LabelExt(hAlignment);
    if (!label->init() || !label->setBitmapFont(bmfontFile)) return finishCreate(label, false);
    label->setMaxLineWidth(maxLineWidth);
    label->setString(text);
    return finishCreate(label, true);
}

LabelExt* LabelExt::createWithLocalizationTTF(const std::string& text, float fontSize, float maxLineWidth,
                                              Align hAlignment, VerticalAlign vAlignment) {
    auto* label = new LabelExt(hAlignment, vAlignment);
    return finishCreate(label, label->initWithLocalizationTTF(text, fontSize, maxLineWidth));
}

bool LabelExt::initWithLocalizationTTF(const std::string& text, float size, float maxLineWidth) {
    setMaxLineWidth(maxLineWidth);
    return initWithFont({getLanguageFontFile(), size}, text);
}

std::string LabelExt::getLanguageFontFile() {
    switch (LMLanguageManager::currentGameLanguage()) {
        case LMLanguageType::SimpleChinese: return kFontNameZH;
        case LMLanguageType::TraditionalChinese: return kFontNameZHT;
        case LMLanguageType::Korean: return kFontNameKo;
        case LMLanguageType::Japanese: return kFontNameJa;
        case LMLanguageType::Ukrainian: return kFontNameUK;
        case LMLanguageType::Thai: return kFontNameTh;
        case LMLanguageType::Vietnamese: return kFontNameVi;
        default: return kDefaultFontName;
    }
}

std::string LabelExt::getPlainFontFile() {
    switch (LMLanguageManager::currentGameLanguage()) {
        case LMLanguageType::Arabic: return "Font/NotoNaskhArabic-Regular.ttf";
        case LMLanguageType::Ukrainian: return kDefaultFontName;
        default: return getLanguageFontFile();
    }
}

void LabelExt::reloadWithLocalizationTTF(float size) { setFontConfig({getLanguageFontFile(), size}); }

void LabelExt::useDefaultFont() { setFontName(kDefaultFontName); }

void LabelExt::setFontName(const std::string& fontFile) {
    FontConfig config = getFontConfig();
    if (fontFile.empty() || fontFile == config.file) return;
    config.file = fontFile;
    setFontConfig(config);
}

void LabelExt::setString(const std::string& text) {
    Label::setString(text);
    updatePerfectWidth();
}

void LabelExt::setPerfectWidth(float width) {
    perfectWidth = width;
    updatePerfectWidth();
}

void LabelExt::setOriginalScale(float scale) {
    originalScale = scale;
    setScale(scale);
    updatePerfectWidth();
}

void LabelExt::updatePerfectWidth() {
    if (perfectWidth <= 0) return;
    const float width = getContentSize().width;
    setScale(width * originalScale > perfectWidth ? perfectWidth / width : originalScale);
}

void LabelExt::setPerfectDimension(const Size& size) {
    if (size.height <= 0) {
        if (size.width > 0) setPerfectWidth(size.width);
        return;
    }
    setBox({size.width, 0});
    const float height = getContentSize().height;
    if (height <= size.height) return;

    // A bitmap font has no size in its `FontConfig`, but its letters are at most as high as a line.
    const float present = getFontConfig().size > 0 ? getFontConfig().size : height / std::max(getLineCount(), 1);
    float tooLarge = fontSize > 0 ? fontSize : present, fits = 0;
    while (tooLarge - fits > 0.1f) {
        const float middle = (tooLarge + fits) / 2;
        setLetterSize(middle);
        (getContentSize().height > size.height ? tooLarge : fits) = middle;
    }
    if (fits > 0) setLetterSize(fits);
}

void LabelExt::setLetterSize(float size) {
    FontConfig config = getFontConfig();
    if (config.file.empty()) return setBitmapFontSize(size);
    config.size = size;
    setFontConfig(config);
}

void LabelExt::setLetterKerning(float kerning) { setLetterSpacing(kerning * Texture::getContentScale()); }

void LabelExt::setLineKerning(float kerning) { setLineSpacing(kerning); }

void LabelExt::setUnderlineWidth(float width) {
    underlineWidth = width;
    updateContent();
}

void LabelExt::setWrapLineSpaceWidth(float width) {
    if (width == wrapLineSpaceWidth) return;
    wrapLineSpaceWidth = width;
    updateContent();
}

void LabelExt::addIndentChars(char32_t letter) { indentChars.insert(letter); }

void LabelExt::setArched(float radius, float factor) {
    if (radius < 0.1f) return;
    for (int i = 0; i < getLength(); ++i) getLetter(i);
    NodeUtil::Arch(getChildren(), getContentSize().getMiddle(), radius, factor, -1);
}

void LabelExt::setHighLight(const std::vector<std::string>& words, const Color3& normalColor,
                            const Color3& highlightColor) {
    std::u32string text;
    if (words.empty() || normalColor == highlightColor || !Utf8::decode(getString(), text)) return;

    std::vector<Color3> colors(text.size(), normalColor);
    for (const std::string& utf8 : words) {
        std::u32string word;
        if (!Utf8::decode(utf8, word) || word.empty()) continue;
        for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + word.size())) {
            std::fill_n(colors.begin() + at, word.size(), highlightColor);
        }
    }
    for (int i = 0; i < static_cast<int>(colors.size()); ++i) {
        if (Sprite* letter = getLetter(i)) letter->setColor(colors[i]);
    }
}

void LabelExt::enableVerticalGradient(const Color4& top, const Color4& bottom) {
    ProgramState* state = LMShaders::getInstance()->createShader(LMShaders::kVerticalGradient);
    if (!state) return;
    state->set("u_topColor", toVec4(top));
    state->set("u_bottomColor", toVec4(bottom));
    setProgramState(state);
    gradientEnabled = true;
}

float LabelExt::lineWidth(float width, float trailingSpaces, bool endedByLineFeed) const {
    return endedByLineFeed ? width : width - trailingSpaces;
}

float LabelExt::wrapIndent(const std::u32string& tokenStarts) const {
    const bool indented = std::any_of(tokenStarts.begin(), tokenStarts.end(),
                                      [this](char32_t letter) { return indentChars.count(letter) > 0; });
    return indented ? wrapLineSpaceWidth : 0;
}

float LabelExt::underlineThickness(float textHeight, int lines) const {
    return underlineWidth >= 0 ? underlineWidth : Label::underlineThickness(textHeight, lines);
}

void LabelExt::drawText(const Mat4& transform) {
    ProgramState* state = getProgramState();
    if (gradientEnabled && state) {
        state->set("u_textHeight", getContentSize().height + getLineSpacing());
        state->set("u_line", static_cast<float>(getLineCount()));
    }
    Label::drawText(transform);
}
