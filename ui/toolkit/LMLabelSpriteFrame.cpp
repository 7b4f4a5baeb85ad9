#include "ui/toolkit/LMLabelSpriteFrame.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "framework/values/LMNumber.h"

using namespace engine;

namespace lumaro2d {

// Where the next letter goes, and what the lines so far measure.
struct LMLabelSpriteFrame::Pen {
    Vec2 position;
    float lineWidth = 0, lineHeight = 0;
    float widestLetter = 0;                         // in this line
    int lettersInLine = 0;
    float widestLine = 0;
    int lineBreaks = 0;
    float firstLineHeight = 0, totalHeight = 0;
};

LMLabelSpriteFrame* LMLabelSpriteFrame::create(const std::string& text, const std::string& prefix) {
    return createRef<LMLabelSpriteFrame>(text, prefix);
}

LMLabelSpriteFrame* LMLabelSpriteFrame::create(const std::string& text, const std::string& prefix,
                                               const std::string& infix) {
    return createRef<LMLabelSpriteFrame>(text, prefix, infix);
}

bool LMLabelSpriteFrame::init(const std::string& newText, const std::string& newPrefix) {
    return init(newText, newPrefix, "");
}

bool LMLabelSpriteFrame::init(const std::string& newText, const std::string& newPrefix, const std::string& infix) {
    if (!Node::init()) return false;
    letters = Node::create();
    for (Node* node : {static_cast<Node*>(this), letters}) {
        node->setCascadesOpacity(true);
        node->setCascadesColor(true);
    }
    addChild(letters);
    setAnchor({0.5f, 0.5f});
    prefix = newPrefix + infix;
    setString(newText);
    return true;
}

void LMLabelSpriteFrame::setString(const std::string& newText) {
    if (newText == text) return;
    text = newText;
    Utf8::decode(text, characters);                 // a broken text leaves the old letters
    updateContent();
}

void LMLabelSpriteFrame::setCharacterOffset(const Vec2& offset) {
    if (offset == characterOffset) return;
    characterOffset = offset;
    updateContent();
}

void LMLabelSpriteFrame::setIgnoreSpaceCharacter(bool ignore) {
    if (ignore == ignoresSpaces) return;
    ignoresSpaces = ignore;
    updateContent();
}

void LMLabelSpriteFrame::setSpaceCharacterWidth(float width) {
    if (LMNumber::isFloatEqual(width, spaceWidth)) return;
    spaceWidth = width;
    updateContent();
}

void LMLabelSpriteFrame::updateContent() {
    for (Node* letter : letters->getChildren()) letter->setVisible(false);
    createContent();
}

void LMLabelSpriteFrame::createContent() {
    Pen pen;
    for (int i = 0; i < static_cast<int>(characters.size()); ++i) {
        const std::u32string character(1, characters[i]);
        SpriteFrame* frame = SpriteFrameCache::getFrame(prefix + Utf8::encode(character) + ".png");
        if (character == U"\n") breakLine(pen);
        else if (character == U" " || !frame) addGap(pen);
        else drawLetter(pen, i, frame);
    }

    // `totalHeight` counts the first line twice and the last one not at all. The sum is right if all letters have the
    // same height.
    const bool oneLine = pen.lineBreaks == 0;
    const float height = oneLine ? pen.lineHeight : pen.totalHeight;
    setContentSize({std::max(pen.widestLine, pen.lineWidth), height});
    letters->setPosition({0, height - (oneLine ? pen.lineHeight : pen.firstLineHeight)});
}

void LMLabelSpriteFrame::breakLine(Pen& pen) const {
    if (pen.lineBreaks == 0) pen.firstLineHeight = pen.totalHeight = pen.lineHeight;
    const float advance = pen.lineHeight + characterOffset.y;
    pen.totalHeight += advance;
    pen.position = {0, pen.position.y - advance};
    pen.widestLine = std::max(pen.widestLine, pen.lineWidth);
    pen.lineWidth = pen.lineHeight = pen.widestLetter = 0;
    pen.lettersInLine = 0;
    ++pen.lineBreaks;
}

void LMLabelSpriteFrame::addGap(Pen& pen) const {
    if (ignoresSpaces) return;
    const float width = spaceWidth > 0 ? spaceWidth : pen.widestLetter;
    pen.position.x += width;
    pen.lineWidth += width + characterOffset.x;
}

void LMLabelSpriteFrame::drawLetter(Pen& pen, int index, SpriteFrame* frame) {
    auto* letter = dynamic_cast<Sprite*>(letters->getChildByTag(index));
    if (letter) {
        letter->setSpriteFrame(frame);
        letter->setVisible(true);
        letter->setOpacity(255);
    } else {
        letter = Sprite::create(frame);
        letter->setAnchor({0, 0});
        letters->addChild(letter, 0, index);
    }
    letter->setPosition(pen.position);

    const Size size = letter->getContentSize();
    pen.widestLetter = std::max(pen.widestLetter, size.width);
    pen.lineHeight = std::max(pen.lineHeight, size.height);
    pen.position.x += size.width + characterOffset.x;
    pen.lineWidth += size.width + (pen.lettersInLine > 0 ? characterOffset.x : 0);
    ++pen.lettersInLine;
}

}  // namespace lumaro2d
