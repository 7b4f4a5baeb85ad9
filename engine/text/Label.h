#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Map.h"
#include "engine/scene/Node.h"
#include "engine/text/FontConfig.h"
#include "engine/text/TextInterface.h"
#include "engine/text/TextLayout.h"

namespace engine {

class Font;
class LetterSprite;
class ProgramState;
class Sprite;
class Texture;

// A text in one or more lines, drawn with a font file or a bitmap font. It can have an outline, a shadow and an
// underline. `getContentSize` is right directly after each change, also without graphics. Colour and opacity cascade.
class Label : public Node, public TextInterface {
public:
    enum class Align { Left, Centre, Right };
    enum class VerticalAlign { Top, Centre, Bottom };

    explicit Label(Align align = Align::Left, VerticalAlign verticalAlign = VerticalAlign::Top);
    ~Label() override;

    static Label* create(const std::string& text, const std::string& fontFile, float size);     // null: no such font file
    bool initWithFont(const FontConfig& font, const std::string& text, const Size& box = {});

    // The three functions that set a font return false and change nothing when the file is missing or isn't a font.
    bool setFontConfig(const FontConfig& font);
    const FontConfig& getFontConfig() const;
    bool setBitmapFont(const std::string& fntFile);
    void setBitmapFontSize(float size);             // by default the size that the font was drawn in
    bool setSystemFont(const std::string& fontFile, float size);    // `getLetter` then gives null

    // Also removes the sprites that `getLetter` has made, even when the text stays the same.
    void setString(const std::string& text) override;
    const std::string& getString() const override;
    int getLength() const;                          // code points
    int getLineCount() const;

    void setAlign(Align align, VerticalAlign verticalAlign = VerticalAlign::Top);
    void setMaxLineWidth(float width);              // 0: lines end only at "\n"
    void setBox(const Size& box);                   // wraps at its width, aligns inside it; a side of 0 fits the text
    void setLineSpacing(float points);              // added between lines; may be negative
    float getLineSpacing() const;
    void setLetterSpacing(float texturePixels);
    void setBreaksAnywhere(bool on);                // also between letters, not only at spaces

    void setTextColor(const Color4& color);         // multiplied by the node's colour; white by default
    void setOutline(const Color4& color, int width);    // width in points; 0 removes the outline
    void setShadow(const Color4& color, const Size& offset);
    void setUnderlined(bool on);
    void clearEffects();                            // outline, shadow, underline

    // Turns a letter into a child sprite, which can be moved, scaled, coloured and animated by itself. Its position is
    // the middle of the letter. The label still draws the letter, after all others, in the order of its children. Null
    // for blanks, for line breaks and for an index outside the text.
    Sprite* getLetter(int index);

    Size getContentSize() const override;           // lays out first when something has changed
    virtual void updateContent();                   // lays out now
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    // The width of a line as alignment and size use it. By default all of its width, with the spaces at its end.
    virtual float lineWidth(float width, float trailingSpaces, bool endedByLineFeed) const;

    // The indent of a line that continues a paragraph. An override can tell the paragraph's kind, such as a list
    // entry, by `tokenStarts`: the first letter of each of its words so far. By default 0.
    virtual float wrapIndent(const std::u32string& tokenStarts) const;

    // By default a sixth of a line's height.
    virtual float underlineThickness(float textHeight, int lines) const;

    // Called when font or effects have changed. By default it does nothing, so the label draws with the program that it
    // was given, or with the engine's own. An override may give it a state of its own.
    virtual void chooseProgram();

    // Draws a label that was given a program of the game: shadow, outline and text, one after another. For each it
    // sets `u_effectType` (2, 1 and 0), `u_effectColor` and `u_textColor` on the label's program state, then calls
    // `drawLetters`.
    virtual void drawText(const Mat4& transform);
    void drawLetters(const Mat4& transform);

    Color4 textColor, outlineColor{0, 0, 0, 255}, shadowColor{0, 0, 0, 0};
    Size shadowOffset;

private:
    struct Batch;
    using Corners = std::array<Vec2, 4>;            // counter-clockwise from the bottom left one

    void setFont(Font* newFont, const FontConfig& config, bool letterSprites);
    void removeLetters();
    void placeLetter(LetterSprite* sprite);
    Vec2 getLetterPosition(int index) const;
    void updateBatches(bool unscaled);
    void addLetter(int index, const LetterSprite* sprite);
    void addUnderlines();
    void addQuad(Texture* texture, const Corners& corners, const Vec2& texTopLeft, const Vec2& texBottomRight,
                 const Color4& color);
    void addText(Renderer* renderer, const Mat4& transform) const;
    void addLetters(Renderer* renderer, ProgramState* state, int effect, const Color4& color, const Mat4& transform) const;
    bool isGrey() const;

    RefPtr<Font> font;
    FontConfig fontConfig;
    bool allowsLetterSprites = true;                // whether `getLetter` may make sprites
    std::string text;
    std::u32string codePoints;

    TextRules rules;
    bool underlined = false;
    bool layoutDirty = false;
    TextLayout layout;
    Map<int, LetterSprite*> sprites;                // made by `getLetter`, by letter index

    // The letters as triangles, and the values that they were made with.
    std::vector<Batch> batches;
    bool batchesDirty = true, batchesUnscaled = false;
    int batchesRevision = 0;
    Color4 batchesColor;
};

}  // namespace engine
