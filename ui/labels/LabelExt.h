#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/text/Label.h"
#include "ui/labels/FontNames.h"

// The game's text. On top of the engine's label it knows the font of each language, shrinks to a width, bends along an
// arch, highlights words and shades each line from one colour to another.
class LabelExt : public engine::Label {
public:
    // Null when there is no such font, here and below.
    static LabelExt* createWithTTF(const std::string& text, const std::string& fontFile, float fontSize,
                                   const engine::Size& dimensions = {}, Align hAlignment = Align::Left,
                                   VerticalAlign vAlignment = VerticalAlign::Top);
    static LabelExt* createWithTTF(const engine::FontConfig& ttfConfig, const std::string& text,
                                   Align hAlignment = Align::Left, float maxLineWidth = 0);
    static LabelExt* createWithBMFont(const std::string& bmfontFile, const std::string& text,
                                      Align hAlignment = Align::Left, float maxLineWidth = 0);

    // In the font of the current language. It stays with that font when the language changes.
    static LabelExt* createWithLocalizationTTF(const std::string& text, float fontSize, float maxLineWidth = 0,
                                               Align hAlignment = Align::Left,
                                               VerticalAlign vAlignment = VerticalAlign::Top);

    // Lines break anywhere if the current language is Chinese, Japanese or Thai. A later change of language doesn't
    // alter that.
    explicit LabelExt(Align hAlignment = Align::Left, VerticalAlign vAlignment = VerticalAlign::Top);
    bool initWithLocalizationTTF(const std::string& text, float fontSize, float maxLineWidth);

    static std::string getLanguageFontFile();               // of the current language
    static std::string getPlainFontFile();                  // the same, but other fonts for Arabic and Ukrainian
    void reloadWithLocalizationTTF(float fontSize);         // sets the current language's font, removes the outline
    void useDefaultFont();
    void setFontName(const std::string& fontFile);
    void setFontSize(float size) { fontSize = size; }       // the upper limit for `setPerfectDimension`

    void setString(const std::string& text) override;

    // Scales the label down whenever its text is wider than this, but never up. 0 or less: no limit.
    virtual void setPerfectWidth(float width);
    virtual void setOriginalScale(float scale);             // the scale of a text that fits
    void updatePerfectWidth();

    // Wraps at the width and makes the letters smaller until the height fits too. Without a height it does the same as
    // `setPerfectWidth`.
    virtual void setPerfectDimension(const engine::Size& size);

    virtual void setLetterKerning(float kerning);
    virtual void setLineKerning(float kerning);
    virtual void setUnderlineWidth(float width);            // thickness; negative, the default: by the text's height

    // Indents each further line of a paragraph by this width if a word before it begins with a letter of
    // `addIndentChars`.
    void setWrapLineSpaceWidth(float width);
    void addIndentChars(char32_t letter);

    // Bends the text upwards along a circle. `factor` multiplies the bend. A radius below 0.1 is ignored.
    void setArched(float radius, float factor);

    // Gives the words the highlight colour and all other letters the normal one, until the text is set again.
    void setHighLight(const std::vector<std::string>& words, const engine::Color3& normalColor,
                      const engine::Color3& highlightColor);

    // Each line goes from the top colour to the bottom colour. It can't be taken back.
    void enableVerticalGradient(const engine::Color4& top, const engine::Color4& bottom);

protected:
    float lineWidth(float width, float trailingSpaces, bool endedByLineFeed) const override;
    float wrapIndent(const std::u32string& tokenStarts) const override;
    float underlineThickness(float textHeight, int lines) const override;
    void drawText(const engine::Mat4& transform) override;

private:
    void setLetterSize(float size);

    float perfectWidth = -1;
    float underlineWidth = -1;
    float originalScale = 1;
    float fontSize = 0;
    float wrapLineSpaceWidth = 0;
    std::set<char32_t> indentChars;
    bool gradientEnabled = false;
};
