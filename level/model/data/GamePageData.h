#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "level/model/config/CandyColors.h"
#include "level/model/config/LevelTypes.h"

class CheckpointData;
class ElementData;
class ElementsLayerData;
class GamePageCfg;
class SpecialRepairData;
class TilesLayerData;

// One board of a level during play: its cells, the layers of its pieces, its checkpoints, and the colours of new
// pieces. When a checkpoint begins, random pieces are coloured so that there is no match yet and, if possible, a move.
class GamePageData : public engine::Ref {
public:
    static GamePageData* create(GamePageCfg* cfg);
    GamePageData();
    ~GamePageData() override;
    void initWithCfg(GamePageCfg* cfg);                         // null changes nothing

    ElementsLayerData* getElementsLayerData(ElementsLayerType type) const { return layers.at(type); }   // null for none
    const engine::Map<ElementsLayerType, ElementsLayerData*>& getAllElementDataDic() const { return layers; }

    // Returns the layer of that type. Adds it if the level has none, for pieces that appear only during play.
    ElementsLayerData* addElementsLayerData(ElementsLayerType type);

    const engine::Map<int, CheckpointData*>& getAllCheckpointDic() const { return checkpoints; }
    CheckpointData* getCheckpointData(int index) const { return checkpoints.at(index); }                // null for none
    CheckpointData* getCurCheckpointData() const { return checkpoints.at(curCheckpointIndex); }
    // Adds the page's start index to the index of each of its checkpoints. Call it only once.
    void resetCheckpointIndex();

    ElementColor randomCandyColor() const { return pickCandyColor(colors); }
    const CandyColors& getAllCandyColors() const { return colors; }

    // Both make the checkpoint's area the one being played, and give random pieces new colours where they would match.
    // `setToCheckpoint` also determines which neighbours refill each cell, and queues the pieces that wait outside the
    // area: they come in before new ones.
    void setToCheckpoint(int index);
    void resetElementWhenInitForCheckpoint(int index);

    // Steps of `initWithCfg` and of the two functions above.
    void initCandyColors(GamePageCfg* cfg);
    void coverCandysAndTile();
    void saveElementDataFromLastCheckpoint();
    void resetElementDataToAvoidMatchedAndRefreshImmediatelyWhenInit();

    // Converts `pos`, a position relative to the screen, into one relative to the initial position of this page.
    GamePagePos getReleativeInitPos(GamePagePos pos) const;

    virtual int getPage() const { return page; }
    virtual void setPage(int value) { page = value; }
    virtual int getNextPage() const { return nextPage; }
    virtual void setNextPage(int value) { nextPage = value; }
    virtual int getStartCheckpointIndex() const { return startCheckpointIndex; }
    virtual void setStartCheckpointIndex(int value) { startCheckpointIndex = value; }
    virtual int getEndCheckpointIndex() const { return endCheckpointIndex; }        // the last one of the page
    virtual void setEndCheckpointIndex(int value) { endCheckpointIndex = value; }
    virtual GamePagePos getInitPos() const { return initPos; }
    virtual void setInitPos(GamePagePos value) { initPos = value; }
    virtual GamePagePos getCurrentPos() const { return currentPos; }
    virtual void setCurrentPos(GamePagePos value) { currentPos = value; }
    virtual TilesLayerData* getTilesLayerData() const { return tiles; }             // null without a configuration
    virtual void setTilesLayerData(TilesLayerData* value);
    virtual int getRowSum() const { return rowSum; }
    virtual void setRowSum(int value) { rowSum = value; }
    virtual int getColSum() const { return colSum; }
    virtual void setColSum(int value) { colSum = value; }
    virtual int getGameAreaRow() const { return gameAreaRow; }
    virtual void setGameAreaRow(int value) { gameAreaRow = value; }
    virtual int getGameAreaCol() const { return gameAreaCol; }
    virtual void setGameAreaCol(int value) { gameAreaCol = value; }
    virtual int getCurCheckpointIndex() const { return curCheckpointIndex; }
    virtual void setCurCheckpointIndex(int value) { curCheckpointIndex = value; }
    virtual SpecialRepairData* getSpecialRepairData() const { return specialRepair; }   // null without a configuration
    virtual void setSpecialRepairData(SpecialRepairData* value);

private:
    void storeLayer(ElementsLayerData* layer);
    void colorRandomPieces(ElementsLayerData* candies);
    void addCheckpoint(CheckpointData* checkpoint);
    void coverCell(int row, int col);
    void moveTo(int checkpoint, bool entering);
    void resetColors();
    bool avoidMatch(ElementsLayerData* candies, ElementData* piece);        // false when the piece stays in a match
    bool pickColorsAgain(const ElementsLayerData* candies);

    int resetTries = 0;
    engine::Map<ElementsLayerType, ElementsLayerData*> layers;
    engine::Map<int, CheckpointData*> checkpoints;
    CandyColors colors;
    int page = 1;
    int nextPage = 0;
    int startCheckpointIndex = 0;
    int endCheckpointIndex = 0;
    GamePagePos initPos = kGamePageCenter;
    GamePagePos currentPos = kGamePageCenter;
    engine::RefPtr<TilesLayerData> tiles;
    int rowSum = 0;
    int colSum = 0;
    int gameAreaRow = 9;
    int gameAreaCol = 11;
    int curCheckpointIndex = 0;
    engine::RefPtr<SpecialRepairData> specialRepair;
};
