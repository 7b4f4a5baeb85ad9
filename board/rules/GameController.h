#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "level/model/config/LevelTypes.h"
#include "level/model/elements/ClearCause.h"
#include "level/model/elements/ElementTypes.h"

class CandyLayer;
class ClearableSprite;
class CloudLayer;
class ElementData;
class ElementLayer;
class ElementSprite;
class ElementsLayerData;
class GameData;
class GameLayer;
class GamePageData;
class GamePageLayer;
class LipstickBoxSprite;
class PicnicData;
class SpecialRepairData;
class TileData;
class TilesLayerData;

// The rules of the level being played. Pieces, layers and effects reach its board through this class. Between levels
// there is no board: getters return null, false or 0 then.
class GameController {
public:
    static GameController* sharedInstance();
    virtual ~GameController();

    virtual GameLayer* getCurrentGamelayer() const { return gameLayer; }
    virtual void setCurrentGamelayer(GameLayer* value) { gameLayer = value; }
    virtual GameData* getCurrentGameData() const { return gameData; }
    virtual void setCurrentGameData(GameData* value);

    bool isDoubleMissile() const;

    // Turns. The board calls these at each step. Whether the level is won, lost or goes on is decided in
    // `repairAndClearFinished`.
    void startGame();                                       // called again for each new page and checkpoint
    void exitGame(bool unloadsResources);
    void oneElementWillSwap();
    void oneElementSwapped();                               // a move was made: takes one of the moves left
    void repairAndClearFinished();                          // called when the board has settled
    bool hasNextArea() const;
    void beginLastBonus();
    void failedCauseNoMatch();
    int getCombo() const;
    void addCombo();

    // Offers a piece to the picnic cloths and then to the goals. True when a goal has taken it; the piece flies there
    // after `delay` seconds.
    bool checkElementCanBeCollected(ElementSprite* sprite, float delay);
    bool checkLipstickBoxCanBeCollected(LipstickBoxSprite* box, float delay);
    bool ifCurrentTarget(const ElementData* element) const;

    void conveyElements();                                  // moves all conveyor belts by one step
    void elementLayerFinishConvey(ElementLayer* layer);
    bool getAllLayerFinishClear() const;                    // nothing is being cleared in water, walls and clouds
    bool getAllLayerFinishConvey() const;

    void showNomatches(bool withNoMatches);
    bool getIsGuide() const;
    void shakeTheTiles(int strength, float delay);
    void showWind();
    void refreshClearableBoardEnd();

    // Hits the covers (louvers and clouds) and the walls of a cell. `fromRow` and `fromCol` are the cell where the hit
    // comes from. True when a cover has taken the hit.
    bool triggerClear(int row, int col, float delay, ClearCause cause, int fromRow, int fromCol);
    void clearInOtherLayerWhenCandyClear(ElementSprite* sprite);
    void addWaterDirectly(int row, int col, float delay);
    void clearFlower(int row, int col, float delay);
    CloudLayer* getCloudLayer() const;
    bool clearCloud(int row, int col, float delay, bool completely, bool immediately);
    void uncoverPicnic(PicnicData* picnic, float delay);
    void checkDuck(int row, int col, float delay);          // called when water has come to the cell
    void checkAndSpreadButter();
    void checkPerfumeCanCollect();

    bool isNearByClearStopped(int row1, int col1, int row2, int col2) const;       // a breakable wall is between them
    bool isWatered(int row, int col) const;
    bool hasFlower(int row, int col) const;
    bool hasButter(int row, int col) const;
    bool hasPerfume(int row, int col) const;
    bool isClouded(int row, int col) const;
    bool canBeWatered(int row, int col) const;

    // The page being played.
    TilesLayerData* getTileLayerData() const;
    TileData* getTileData(int row, int col) const;
    engine::Vec2 getTilePos(int row, int col) const;                    // in the space of the tiles' layer
    static bool isNearTile(int row1, int col1, int row2, int col2);     // they share an edge

    // Elements by their kind, which decides the layer. `isSideBoard` matters only for walls: true for one on the right
    // edge of its cell, false for one on the lower edge.
    ElementData* getElementData(int row, int col, ElementType type, bool isSideBoard) const;
    ElementData* getElementData(int row, int col, ElementsLayerType layer) const;
    ElementsLayerData* getElementsLayerData(ElementType type, bool isSideBoard) const;
    void setElementData(int row, int col, ElementData* element);
    void removeElementData(int row, int col, ElementType type, bool isSideBoard);

    // Whether pieces can't pass between two cells that share an edge or a corner. Walls block the way, and between
    // diagonal cells also a tie or a bow that crosses it.
    bool isBoarded(int row1, int col1, int row2, int col2) const;

    // Refills
    ElementColor randomCandyColor() const;                              // red between levels
    bool isDollEnough() const;                                          // the board has all dolls that are still wanted
    TileData* getRepairFromTileData(TileData* tile) const;              // the cell from which `tile` is refilled
    ElementData* createNewElementDataIn(int row, int col) const;        // autoreleased, not on the board yet

private:
    GameController();
    GamePageData* getCurrentPage() const;
    GamePageLayer* getPlayingPage() const;
    ElementLayer* findLayer(ElementsLayerType type) const;
    template <class Layer>
    Layer* getLayer(ElementsLayerType type) const { return dynamic_cast<Layer*>(findLayer(type)); }
    void resume(CandyLayer* board);
    void endTurn(CandyLayer* board);
    void moveToNextArea(CandyLayer* board);
    void goOnWithLastBonus(CandyLayer* board);
    void checkProgress();
    void hitWall(int row, int col, ElementsLayerType layer, float delay) const;
    void hitWalls(int row, int col, float delay, ClearCause cause, int fromRow, int fromCol) const;
    void turnLeaf(int row, int col) const;

    // The special piece that a refill brings instead of `candy`. Without one, the first function returns null and the
    // second one `candy`.
    ElementData* createSpecialPiece(SpecialRepairType type, const SpecialRepairData* repair, ElementData* candy) const;
    ElementData* pickSpecialPiece(SpecialRepairData* repair, ElementData* candy) const;

    GameLayer* gameLayer = nullptr;                                     // borrowed, the running scene
    engine::RefPtr<GameData> gameData;
};
