#pragma once

#include "engine/base/Map.h"
#include "engine/base/Vector.h"
#include "engine/scene/Layer.h"

class ElementSprite;
class ElementsLayerData;
class TilesLayerData;

// The sprites of one layer of pieces on a page, by cell.
class ElementLayer : public engine::Layer {
public:
    ElementLayer();
    ~ElementLayer() override;
    using engine::Layer::init;
    virtual bool init(ElementsLayerData* data, const engine::Size& size);       // false without data

    virtual ElementsLayerData* getElementsLayerData() const { return m_elementsLayerData; }
    virtual engine::Vec2 getTilePos(int row, int col) const;                    // the middle of the cell
    virtual int getRow(const engine::Vec2& point) const;                        // also 0 just above the board
    virtual int getCol(const engine::Vec2& point) const;
    ElementSprite* getElementSprite(int row, int col) const;                    // null for none
    const engine::Map<int, ElementSprite*>& getAllElementSprite() const { return m_elementSprites; }    // by `GameKey`

    virtual void refreshLayer();                            // updates all pictures from the model
    virtual void reinitLayer();                             // creates all sprites again from the model

    // Moves the belts by one step; false when nothing moves. A piece that is blocked also stops the pieces behind it.
    virtual bool conveyElements(TilesLayerData* tiles);
    virtual void finishConvey(ElementSprite* sprite);       // called when the sprite has arrived
    bool isConveying() const { return !m_conveyingSprites.empty(); }

protected:
    virtual void initElementSprite();
    void enterElement(ElementSprite* sprite);               // enters it at its cell, also in the model
    void leaveCell(int row, int col);
    void removeElement(ElementSprite* sprite);              // removes it from model and screen

    engine::RefPtr<ElementsLayerData> m_elementsLayerData;
    engine::Map<int, ElementSprite*> m_elementSprites;      // `CandyLayer` enters large pieces at each of their cells
    engine::Vector<ElementSprite*> m_conveyingSprites;
};
