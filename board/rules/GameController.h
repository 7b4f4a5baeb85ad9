#pragma once

#include "engine/base/RefPtr.h"
#include "level/model/config/LevelTypes.h"
#include "level/model/elements/ElementTypes.h"

class ElementData;
class ElementsLayerData;
class GameData;
class GameLayer;
class GamePageData;
class SpecialRepairData;
class TileData;
class TilesLayerData;

// The rules of the level being played, and the one place where pieces, layers and effects find its board. Between
// levels there is no board: every question gives null, false or 0 then.
class GameController {
public:
    static GameController* sharedInstance();
    virtual ~GameController();

    virtual GameLayer* getCurrentGamelayer() const { return gameLayer; }
    virtual void setCurrentGamelayer(GameLayer* value) { gameLayer = value; }
    virtual GameData* getCurrentGameData() const { return gameData; }
    virtual void setCurrentGameData(GameData* value);

    bool isDoubleMissile() const;

    // The page being played.
    TilesLayerData* getTileLayerData() const;
    TileData* getTileData(int row, int col) const;
    static bool isNearTile(int row1, int col1, int row2, int col2);     // they share an edge

    // Pieces by their kind, each in its own layer. The flag counts for boards alone: true for one at the side of its
    // cell.
    ElementData* getElementData(int row, int col, ElementType type, bool isSideBoard) const;
    ElementData* getElementData(int row, int col, ElementsLayerType layer) const;
    ElementsLayerData* getElementsLayerData(ElementType type, bool isSideBoard) const;
    void setElementData(int row, int col, ElementData* element);
    void removeElementData(int row, int col, ElementType type, bool isSideBoard);

    // Whether a wall keeps pieces from passing between two neighbouring cells, or a tie or bow between diagonal ones.
    bool isBoarded(int row1, int col1, int row2, int col2) const;

    // Refills
    ElementColor randomCandyColor() const;                              // red between levels
    bool isDollEnough() const;                                          // the board has as many as are still wanted
    TileData* getRepairFromTileData(TileData* tile) const;              // the cell whose piece moves into an empty one
    ElementData* createNewElementDataIn(int row, int col) const;        // autoreleased, not on the board yet

private:
    GameController();
    GamePageData* getCurrentPage() const;

    // What a refill brings in place of the candy; null when the candy stays.
    ElementData* createSpecialPiece(SpecialRepairType type, const SpecialRepairData* repair, ElementData* candy) const;
    ElementData* drawSpecialPiece(SpecialRepairData* repair, ElementData* candy) const;

    GameLayer* gameLayer = nullptr;                                     // borrowed, the running scene
    engine::RefPtr<GameData> gameData;
};
