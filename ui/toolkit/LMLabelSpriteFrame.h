#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "engine/text/TextInterface.h"

namespace engine {
class SpriteFrame;
}

namespace lumaro2d {

// A text with a picture for each letter: the frame named prefix + infix + letter + ".png". Letters without one leave a
// gap. The caller keeps their sheet loaded.
class LMLabelSpriteFrame : public engine::Node, public engine::TextInterface {
public:
    static LMLabelSpriteFrame* create(const std::string& text, const std::string& prefix);
    static LMLabelSpriteFrame* create(const std::string& text, const std::string& prefix, const std::string& infix);

    using engine::Node::init;
    virtual bool init(const std::string& text, const std::string& prefix);
    virtual bool init(const std::string& text, const std::string& prefix, const std::string& infix);

    void setString(const std::string& text) override;
    const std::string& getString() const override { return text; }

    virtual void updateContent();
    virtual void createContent();

    // Added between the letters of a line (x) and between lines (y).
    virtual void setCharacterOffset(const engine::Vec2& offset);

    // A gap is as wide as the widest letter before it in the line, unless `setSpaceCharacterWidth` sets a width.
    // `setIgnoreSpaceCharacter` removes all gaps.
    virtual void setIgnoreSpaceCharacter(bool ignore);
    virtual bool getIgnoreSpaceCharacter() const { return ignoresSpaces; }
    virtual void setSpaceCharacterWidth(float width);
    virtual float getSpaceCharacterWidth() const { return spaceWidth; }

private:
    struct Pen;
    void breakLine(Pen& pen) const;
    void addGap(Pen& pen) const;
    void drawLetter(Pen& pen, int index, engine::SpriteFrame* frame);

    std::string text;
    std::u32string characters;
    std::string prefix;                             // includes the infix
    engine::Vec2 characterOffset;
    bool ignoresSpaces = false;
    float spaceWidth = 0;
    engine::Node* letters = nullptr;                // holds the letters, each with its index as tag
};

}  // namespace lumaro2d
