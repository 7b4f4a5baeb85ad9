#pragma once

#include "board/sprites/ClearableSprite.h"
#include "engine/base/Vector.h"

class CellList;

// A piece that is tied to neighbours of its kind. One of the two pieces at a line creates it; the board takes the lines
// into a layer of their own.
class LinkedSprite : public ClearableSprite {
public:
    LinkedSprite();
    ~LinkedSprite() override;
    const engine::Vector<engine::Sprite*>& getAllLineSprites() const { return lines; }
    engine::Node* getContainer() const { return getContentNode(); }     // the lines are placed in its space

protected:
    bool initWithLinks(ElementData* data, const CellList& links, const std::string& frame);

private:
    engine::Vector<engine::Sprite*> lines;
};
