#include "engine/text/Label.h"

#include <algorithm>
#include <array>
#include <cmath>

#include <glm/gtc/matrix_transform.hpp>
#include <utf8cpp/utf8.h>

#include "engine/base/Utf8.h"
#include "engine/render/ProgramCache.h"
#include "engine/render/Renderer.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/FreeTypeFont.h"
#include "engine/text/LetterSprite.h"

namespace engine {

namespace {
enum Effect { kText = 0, kOutline = 1, kShadow = 2 };

constexpr size_t kMaxVertices = 65536;              // as many as 16-bit indices can address

Vec2 toAlignment(Label::Align align, Label::VerticalAlign vertical) {
    return {static_cast<int>(align) / 2.0f, static_cast<int>(vertical) / 2.0f};
}

bool isUnscaled(const Mat4& transform) {
    const Vec2 right = Vec2(transform[0]) - Vec2(1, 0), up = Vec2(transform[1]) - Vec2(0, 1);
    return glm::length(right) + glm::length(up) < 0.001f;
}

Color4 getShownColor(const Node* node) {
    const Color3 color = node->getDisplayedColor();
    return {color.r, color.g, color.b, node->getDisplayedOpacity()};
}

Vec2 snap(const Vec2& point, float pixelsPerPoint) { return glm::round(point * pixelsPerPoint) / pixelsPerPoint; }
}  // namespace

// Letters of one texture, in the label's own points.
struct Label::Batch {
    RefPtr<Texture> texture;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
};

Label::Label(Align align, VerticalAlign verticalAlign) {
    rules.alignment = toAlignment(align, verticalAlign);
    rules.lineWidth = [this](float width, float spaces, bool byLineFeed) { return lineWidth(width, spaces, byLineFeed); };
    rules.wrapIndent = [this](const std::u32string& tokenStarts) { return wrapIndent(tokenStarts); };
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setCascadesColor(true);
}

Label::~Label() = default;

Label* Label::create(const std::string& text, const std::string& fontFile, float size) {
    auto* label = new Label;
    return finishCreate(label, label->initWithFont({fontFile, size}, text));
}

bool Label::initWithFont(const FontConfig& config, const std::string& newText, const Size& box) {
    if (!Node::init() || !setFontConfig(config)) return false;
    setBox(box);
    setString(newText);
    return true;
}

void Label::setFont(Font* newFont, const FontConfig& config, bool letterSprites) {
    if (!letterSprites) removeLetters();
    font = newFont;
    fontConfig = config;
    allowsLetterSprites = letterSprites;
    layoutDirty = true;
    chooseProgram();
}

bool Label::setFontConfig(const FontConfig& config) {
    FreeTypeFont* found = FreeTypeFont::get(config);
    if (found) setFont(found, config, true);
    return found;
}

const FontConfig& Label::getFontConfig() const { return fontConfig; }

bool Label::setSystemFont(const std::string& fontFile, float size) {
    FreeTypeFont* found = FreeTypeFont::get({fontFile, size});
    if (found) setFont(found, {fontFile, size}, false);
    return found;
}

bool Label::setBitmapFont(const std::string& fntFile) {
    BitmapFont* found = BitmapFont::create(fntFile);
    if (found) setFont(found, {}, true);
    return found;
}

void Label::setBitmapFontSize(float size) {
    auto* bitmapFont = dynamic_cast<BitmapFont*>(font.get());
    if (!bitmapFont) return;
    bitmapFont->setSize(size);
    layoutDirty = true;
}

void Label::removeLetters() {
    const Map<int, LetterSprite*> old = std::exchange(sprites, {});
    for (const auto& [index, sprite] : old) if (sprite->getParent() == this) Node::removeChild(sprite);
    batchesDirty = true;
}

void Label::setString(const std::string& newText) {
    removeLetters();
    if (newText == text) return;

    text = newText;
    if (!Utf8::decode(text, codePoints)) {
        std::string readable;                       // for broken UTF-8, such as a name cut off inside a letter
        utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(readable), 0xFFFD);
        Utf8::decode(readable, codePoints);
    }
    layoutDirty = true;
}

const std::string& Label::getString() const { return text; }

int Label::getLength() const { return static_cast<int>(codePoints.size()); }

int Label::getLineCount() const {
    getContentSize();
    return static_cast<int>(layout.lines.size());
}

void Label::setAlign(Align align, VerticalAlign verticalAlign) {
    rules.alignment = toAlignment(align, verticalAlign);
    layoutDirty = true;
}

void Label::setMaxLineWidth(float width) {
    rules.maxLineWidth = width;
    layoutDirty = true;
}

void Label::setBox(const Size& box) {
    rules.box = box;
    layoutDirty = true;
}

void Label::setLineSpacing(float points) {
    rules.lineSpacing = points;
    layoutDirty = true;
}

float Label::getLineSpacing() const { return rules.lineSpacing; }

void Label::setLetterSpacing(float texturePixels) {
    rules.letterSpacing = texturePixels / Texture::getContentScale();
    layoutDirty = true;
}

void Label::setBreaksAnywhere(bool on) {
    rules.breaksAnywhere = on;
    layoutDirty = true;
}

void Label::setTextColor(const Color4& color) { textColor = color; }

void Label::setOutline(const Color4& color, int width) {
    outlineColor = color;
    FontConfig config = fontConfig;
    config.outlineWidth = std::max(width, 0);
    FreeTypeFont* outlined = font && font->hasEffects() ? FreeTypeFont::get(config) : nullptr;
    if (outlined) font = outlined;
    fontConfig = config;
    batchesDirty = true;
    chooseProgram();
}

void Label::setShadow(const Color4& color, const Size& offset) {
    shadowColor = color;
    shadowOffset = offset;
    chooseProgram();
}

void Label::setUnderlined(bool on) {
    underlined = on;
    batchesDirty = true;
}

void Label::clearEffects() {
    setShadow({0, 0, 0, 0}, {});
    setUnderlined(false);
    setOutline(outlineColor, 0);
}

float Label::lineWidth(float width, float, bool) const { return width; }

float Label::wrapIndent(const std::u32string&) const { return 0; }

float Label::underlineThickness(float textHeight, int lines) const { return textHeight / std::max(lines, 1) / 6; }

void Label::chooseProgram() {}

Size Label::getContentSize() const {
    if (layoutDirty) const_cast<Label*>(this)->updateContent();
    return Node::getContentSize();
}

void Label::updateContent() {
    layoutDirty = false;
    batchesDirty = true;
    layout = font ? layOutText(codePoints, *font, rules) : TextLayout();
    Node::setContentSize(layout.size);
    for (const auto& [index, sprite] : sprites) placeLetter(sprite);
}

Sprite* Label::getLetter(int index) {
    getContentSize();
    if (!allowsLetterSprites || index < 0 || index >= static_cast<int>(layout.letters.size())) return nullptr;
    const char32_t glyph = layout.letters[index].glyph;
    if (glyph == 0 || font->find(glyph)->box.size.width <= 0) return nullptr;

    LetterSprite* sprite = sprites.at(index);
    if (sprite && sprite->getParent() == this) return sprite;
    sprite = LetterSprite::create(index);
    sprites.set(index, sprite);
    placeLetter(sprite);
    Node::addChild(sprite, 0, -1);
    batchesDirty = true;
    return sprite;
}

// The position of a letter's sprite: the middle of the visible letter.
Vec2 Label::getLetterPosition(int index) const {
    const TextLayout::Letter& letter = layout.letters[index];
    const Rect box = font->find(letter.glyph)->box;
    return letter.pen + box.origin + Vec2(box.size.width, box.size.height) / 2.0f;
}

void Label::placeLetter(LetterSprite* sprite) {
    const char32_t glyph = layout.letters[sprite->getIndex()].glyph;
    if (glyph == 0) return;
    sprite->setContentSize(font->find(glyph)->box.size);
    sprite->setPosition(getLetterPosition(sprite->getIndex()));
}

void Label::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (!font || codePoints.empty()) return;
    const float margin = font->getLineHeight() + fontConfig.outlineWidth;
    const float reach = margin + std::max(std::abs(shadowOffset.width), std::abs(shadowOffset.height));
    const Size size = getContentSize();
    const Mat4 corner = glm::translate(transform, Vec3(-reach, -reach, 0));
    if (sprites.empty() && !renderer->isOnScreen(corner, {size.width + 2 * reach, size.height + 2 * reach})) return;

    updateBatches(isUnscaled(transform));
    Mat4 shown = transform;
    const float pixels = font->getPixelsPerPoint();
    if (batchesUnscaled && pixels > 0) {
        const Vec2 origin = snap(Vec2(transform[3]), pixels);
        shown[3] = Vec4(origin, transform[3].z, transform[3].w);
    }
    if (getProgram() && !isGrey()) renderer->add([this, shown] { drawText(shown); });
    else addText(renderer, shown);
}

// Makes the letters' triangles again if something has changed. While the label is neither scaled nor rotated, each
// letter is moved to a whole device pixel, which keeps it sharp.
void Label::updateBatches(bool unscaled) {
    const Color4 wanted = getShownColor(this);
    const int revision = font->getRevision();
    const bool same = batchesUnscaled == unscaled && batchesRevision == revision && batchesColor == wanted;
    if (same && !batchesDirty && sprites.empty()) return;

    batchesDirty = false;
    batchesUnscaled = unscaled;
    batchesRevision = revision;
    batchesColor = wanted;
    batches.clear();
    for (int i = 0; i < static_cast<int>(layout.letters.size()); ++i) {
        if (!sprites.contains(i)) addLetter(i, nullptr);
    }
    for (Node* child : Node::getChildren()) {
        auto* sprite = dynamic_cast<LetterSprite*>(child);
        if (sprite && sprite->isVisible()) addLetter(sprite->getIndex(), sprite);
    }
    if (underlined) addUnderlines();
}

void Label::addLetter(int index, const LetterSprite* sprite) {
    const TextLayout::Letter& letter = layout.letters[index];
    const GlyphPicture picture = letter.glyph == 0 ? GlyphPicture() : font->getPicture(letter.glyph);
    if (!picture.texture) return;

    const Vec2 low = picture.rect.origin, high = low + Vec2(picture.rect.size.width, picture.rect.size.height);
    Corners corners{low, Vec2(high.x, low.y), high, Vec2(low.x, high.y)};
    if (!sprite || sprite->isUnmoved(getLetterPosition(index))) {
        const float pixels = font->getPixelsPerPoint();
        const Vec2 pen = batchesUnscaled && pixels > 0 ? snap(letter.pen, pixels) : letter.pen;
        for (Vec2& corner : corners) corner += pen;
    } else {
        const Vec2 inkCorner = font->find(letter.glyph)->box.origin;
        for (Vec2& corner : corners) corner = sprite->toLabel(corner - inkCorner);
    }
    const Color4 color = sprite ? getShownColor(sprite) : batchesColor;
    addQuad(picture.texture, corners, picture.texTopLeft, picture.texBottomRight, color);
}

// Underlines lie below the lowest parts of letters such as "g", as wide as the line. They are drawn without a texture.
void Label::addUnderlines() {
    const float thickness = underlineThickness(layout.size.height, getLineCount());
    if (thickness <= 0) return;
    const float depth = font->getLineHeight() / 5 + thickness;
    for (const TextLine& line : layout.lines) {
        const Vec2 low = line.start - Vec2(0, depth), high = low + Vec2(line.width - line.indent, thickness);
        addQuad(nullptr, {low, Vec2(high.x, low.y), high, Vec2(low.x, high.y)}, Vec2(0.5f), Vec2(0.5f), batchesColor);
    }
}

void Label::addQuad(Texture* texture, const Corners& corners, const Vec2& texTopLeft, const Vec2& texBottomRight,
                    const Color4& color) {
    if (batches.empty() || batches.back().texture != texture || batches.back().vertices.size() + 4 > kMaxVertices) {
        batches.push_back({texture, {}, {}});
    }
    Batch& batch = batches.back();
    const auto first = static_cast<uint16_t>(batch.vertices.size());
    batch.vertices.push_back({corners[0], {texTopLeft.x, texBottomRight.y}, color});
    batch.vertices.push_back({corners[1], texBottomRight, color});
    batch.vertices.push_back({corners[2], {texBottomRight.x, texTopLeft.y}, color});
    batch.vertices.push_back({corners[3], texTopLeft, color});
    for (const int corner : {0, 1, 2, 0, 2, 3}) batch.indices.push_back(first + corner);
}

// Whether the label was given `kSpriteGrey`. That program can't draw outlines and shadows, so a label with a font file
// uses `kLabelGrey` in its place.
bool Label::isGrey() const { return getProgram() && getProgram() == ProgramCache::get(ProgramCache::kSpriteGrey); }

// Draws with the engine's own programs: queues the letters as triangles, which can share draw calls with other nodes.
void Label::addText(Renderer* renderer, const Mat4& transform) const {
    const auto getState = [](const char* name) { return ProgramState::getShared(ProgramCache::get(name)); };
    if (!font->hasEffects()) {
        ProgramState* state = getState(isGrey() ? ProgramCache::kSpriteGrey : ProgramCache::kSprite);
        return addLetters(renderer, state, kText, {}, transform);
    }
    ProgramState* state = getState(isGrey() ? ProgramCache::kLabelGrey : ProgramCache::kLabel);
    const bool isOutlined = fontConfig.outlineWidth > 0 && outlineColor.a > 0;
    if (isOutlined && outlineColor.a != textColor.a) state = ProgramState::create(state->getProgram());
    state->set("u_textOpacity", isOutlined ? static_cast<float>(textColor.a) / outlineColor.a : 1.0f);
    if (shadowColor.a > 0) {
        const Mat4 shadowTransform = glm::translate(transform, Vec3(shadowOffset.width, shadowOffset.height, 0));
        addLetters(renderer, state, kShadow, shadowColor, shadowTransform);
    }
    if (isOutlined) addLetters(renderer, state, kOutline, outlineColor, transform);
    addLetters(renderer, state, kText, textColor, transform);
}

void Label::addLetters(Renderer* renderer, ProgramState* state, int effect, const Color4& color,
                       const Mat4& transform) const {
    const auto multiply = [](int first, int second) { return static_cast<uint8_t>((first * second + 127) / 255); };
    const Vec2 right(transform[0]), up(transform[1]), origin(transform[3]);
    const Vec2 signs(effect == kOutline ? -1 : 1, effect == kShadow ? -1 : 1);
    static std::vector<Vertex> placed;
    for (const Batch& batch : batches) {
        placed = batch.vertices;
        for (Vertex& vertex : placed) {
            vertex.position = right * vertex.position.x + up * vertex.position.y + origin;
            vertex.texCoord *= signs;
            vertex.color = {multiply(vertex.color.r, color.r), multiply(vertex.color.g, color.g),
                            multiply(vertex.color.b, color.b), multiply(vertex.color.a, color.a)};
        }
        renderer->addTriangles(batch.texture, state, getBlend(), placed, batch.indices);
    }
}

void Label::drawText(const Mat4& transform) {
    ProgramState* state = getProgramState();
    state->set("u_textColor", toVec4(textColor));
    const auto drawEffect = [&](Effect effect, const Color4& color, const Mat4& effectTransform) {
        state->set("u_effectType", effect);
        state->set("u_effectColor", toVec4(color));
        drawLetters(effectTransform);
    };
    if (shadowColor.a > 0 && font->hasEffects()) {
        drawEffect(kShadow, shadowColor, glm::translate(transform, Vec3(shadowOffset.width, shadowOffset.height, 0)));
    }
    if (fontConfig.outlineWidth > 0 && font->hasEffects()) drawEffect(kOutline, outlineColor, transform);
    drawEffect(kText, textColor, transform);
}

void Label::drawLetters(const Mat4& transform) {
    for (const Batch& batch : batches) {
        Renderer::drawNow(batch.texture, getProgramState(), getBlend(), batch.vertices, batch.indices, transform);
    }
}

}  // namespace engine
