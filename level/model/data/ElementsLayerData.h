#pragma once

#include "engine/base/Map.h"
#include "engine/base/Vector.h"
#include "level/model/data/BoardGrid.h"
#include "level/model/elements/ElementTypes.h"

class ElementData;
class ElementsLayerCfg;
class TileData;

// One layer of the pieces on a page during play. A piece of two by two cells is stored under all four of them, any
// other piece only under its own row and column.
class ElementsLayerData : public BoardGrid {
public:
    static ElementsLayerData* create(ElementsLayerCfg* cfg);    // an empty candy layer when `cfg` is null
    ElementsLayerData();
    ~ElementsLayerData() override;
    void initWithCfg(ElementsLayerCfg* cfg);

    virtual ElementsLayerType getElementsLayerType() const { return type; }
    virtual void setElementsLayerType(ElementsLayerType value) { type = value; }

    ElementData* getElementData(int row, int col) const;        // searches the whole page; null for none
    void setElementData(int row, int col, ElementData* element);        // ignored outside the page
    void removeElementData(int row, int col);
    const engine::Map<int, ElementData*>& getAllElementDataDic() const { return elements; }     // by `GameKey`
    void replaceAllElementData(const engine::Map<int, ElementData*>& others);

    void setToCheckpoint(CheckpointData* checkpoint);

    // Appends the cells through which a piece at (row, col) would fall until something blocks it. The cells are taken
    // from the page being played, whatever page this layer belongs to.
    void getNextTiles(engine::Vector<TileData*>& tiles, int row, int col) const;

private:
    ElementsLayerType type = kElementsLayerCandy;
    engine::Map<int, ElementData*> elements;
};
