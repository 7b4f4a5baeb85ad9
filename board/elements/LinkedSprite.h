#pragma once

#include "board/sprites/ClearableSprite.h"
#include "engine/base/Vector.h"

class CellList;

// A piece that is linked to neighbours of its kind by lines. Of two linked pieces only one creates the line.
// `CandyLayer` moves all lines into a node of their own.
class LinkedSprite : public ClearableSprite {
public:
    LinkedSprite();
    ~LinkedSprite() override;
    const engine::Vector<engine::Sprite*>& getAllLineSprites() const { return lines; }
    engine::Node* getContainer() const { return getContentNode(); }     // the lines' positions are relative to it

protected:
    bool initWithLinks(ElementData* data, const CellList& links, const std::string& frame);

private:
    engine::Vector<engine::Sprite*> lines;
};
