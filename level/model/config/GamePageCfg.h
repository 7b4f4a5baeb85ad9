#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "level/model/config/CandyColors.h"
#include "level/model/config/LevelTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class CheckpointCfg;
class ElementsLayerCfg;
class SpecialRepairCfg;
class TilesLayerCfg;

// One board of a level: its cells, the layers of its pieces, its stages (checkpoints), its colours, and the number of
// the page that follows.
class GamePageCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyGamePage = "a";
    static constexpr const char* kCfgKeyGamePageNextPage = "b";
    static constexpr const char* kCfgKeyGamePageInitPos = "c";
    static constexpr const char* kCfgKeyGamePageEditableColSum = "d";
    static constexpr const char* kCfgKeyGamePageEditableRowSum = "e";
    static constexpr const char* kCfgKeyGamePageCandyColorNum = "f";
    static constexpr const char* kCfgKeyGamePageSpecialRepair = "g";
    static constexpr const char* kCfgKeyGamePageTilesLayer = "h";
    static constexpr const char* kCfgKeyGamePageElementsLayers = "i";
    static constexpr const char* kCfgKeyGamePageRowSum = "j";
    static constexpr const char* kCfgKeyGamePageColSum = "k";
    static constexpr const char* kCfgKeyGamePageGameAreaCol = "l";
    static constexpr const char* kCfgKeyGamePageGameAreaRow = "m";
    static constexpr const char* kCfgKeyGamePageCheckpoints = "n";
    static constexpr const char* kCfgKeyGamePageInitCandyColors = "o";

    static GamePageCfg* create(lumaro2d::LMDictionary* dictionary);
    GamePageCfg();
    explicit GamePageCfg(lumaro2d::LMDictionary* dictionary);
    ~GamePageCfg() override;
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    void initWithDefault();                                     // a full board of random candies; `page` stays as it is

    // First fits the page's rows, columns and visible area to the cells that exist.
    lumaro2d::LMDictionary* createCfgDic();

    // Null for what the page doesn't have.
    TilesLayerCfg* getTilesLayerCfg() const { return tiles; }
    ElementsLayerCfg* getElementsLayerCfg(ElementsLayerType type) const { return layers.at(type); }
    const engine::Map<ElementsLayerType, ElementsLayerCfg*>& getAllElementsLayerCfgs() const { return layers; }
    CheckpointCfg* getCheckpointCfg(int index) const { return checkpoints.at(index); }
    const engine::Map<int, CheckpointCfg*>& getAllCheckpointCfgs() const { return checkpoints; }

    // A page is played with `candyColorNum` colours, chosen from `initCandyColors` first and then from the others.
    const CandyColors& getInitCandyColors() const { return initCandyColors; }
    bool containsInitCandyColor(ElementColor color) const { return initCandyColors.count(color) > 0; }
    // Does nothing when the colour is there already, so it keeps its weight.
    void addInitCandyColor(ElementColor color, int weight) { initCandyColors.emplace(color, weight); }
    void removeInitCandyColor(ElementColor color) { initCandyColors.erase(color); }

    virtual int getPage() const { return page; }                            // pages count from 1
    virtual void setPage(int value) { page = value; }
    virtual int getNextPage() const { return nextPage; }                    // the last page gives an unused number
    virtual void setNextPage(int value) { nextPage = value; }
    virtual int getGameAreaCol() const { return gameAreaCol; }              // columns that are visible at once
    virtual void setGameAreaCol(int value) { gameAreaCol = value; }
    virtual int getGameAreaRow() const { return gameAreaRow; }
    virtual void setGameAreaRow(int value) { gameAreaRow = value; }
    virtual int getRowSum() const { return rowSum; }                        // rows that hold cells
    virtual void setRowSum(int value) { rowSum = value; }
    virtual int getColSum() const { return colSum; }
    virtual void setColSum(int value) { colSum = value; }
    virtual int getCandyColorNum() const { return candyColorNum; }
    virtual void setCandyColorNum(int value) { candyColorNum = value; }
    virtual GamePagePos getInitPos() const { return initPos; }
    virtual void setInitPos(GamePagePos value) { initPos = value; }
    virtual int getEditableRowSum() const { return editableRowSum; }        // rows that a level editor shows and writes
    virtual void setEditableRowSum(int value) { editableRowSum = value; }
    virtual int getEditableColSum() const { return editableColSum; }
    virtual void setEditableColSum(int value) { editableColSum = value; }
    virtual SpecialRepairCfg* getSpecialRepairCfg() const { return specialRepair; }     // null for none
    virtual void setSpecialRepairCfg(SpecialRepairCfg* value);

private:
    void fitToTiles();

    engine::RefPtr<TilesLayerCfg> tiles;
    engine::Map<ElementsLayerType, ElementsLayerCfg*> layers;
    engine::Map<int, CheckpointCfg*> checkpoints;
    CandyColors initCandyColors;
    int page = 0;
    int nextPage = 0;
    int gameAreaCol = 11;
    int gameAreaRow = 9;
    int rowSum = 9;
    int colSum = 11;
    int candyColorNum = 6;
    GamePagePos initPos = kGamePageCenter;
    int editableRowSum = 9;
    int editableColSum = 11;
    engine::RefPtr<SpecialRepairCfg> specialRepair;
};
