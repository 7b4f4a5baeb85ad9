#pragma once

#include "level/model/elements/CellBlock.h"
#include "level/model/elements/CellList.h"
#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/Direction.h"
#include "level/model/elements/ElementCfg.h"

// A car in a level, or the garage at the end of its road: "0201|0202|b0e010" is a small car on a road of two cells.
class CarCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual bool getIsEnd() const { return isEnd; }             // it is a garage
    virtual void setIsEnd(bool value) { isEnd = value; }
    virtual bool getIsBig() const { return isBig; }             // it covers two by two cells
    virtual void setIsBig(bool value) { isBig = value; }

    const CellList& getAllLinePos() const { return road; }      // in the order of travel
    void addLineTilePos(int row, int col) { road.append(row, col); }
    void removeLineTilePos(int row, int col) { road.removeCell(row, col); }

    CellPoints getOccupiedTiles() const;
    bool isOccupyTile(int row, int col) const;

private:
    CellList road;
    bool isEnd = false;
    bool isBig = false;
};

// Hits charge a car, and each charge moves it one cell along its road. It counts for the goal at the end of the road.
class CarData : public ClearableElementData {
public:
    static CarData* create(CarCfg* cfg) { return createWithCfg<CarData>(cfg); }
    CarData() : ElementData(kElementCar) { setCanClear(false); }
    void initWithCfg(CarCfg* cfg);

    std::string getFrameName() const override;
    std::string getCollectFrameName() const override { return "GameElement/Car/car_up.png"; }
    TargetCollectType getGoal() const override { return isEnd ? kTargetNone : kTargetCar; }
    TargetCollectType getMissileGoal() const override { return isBlocked ? kTargetNone : getGoal(); }
    int getMaxedTargeted() const override;                      // charges that it still needs to reach the end

    virtual bool getIsEnd() const { return isEnd; }
    virtual void setIsEnd(bool value) { isEnd = value; }
    virtual bool getIsBig() const { return isBig; }
    virtual void setIsBig(bool value) { isBig = value; }
    virtual int getClearCount() const { return clearCount; }    // charges that it hasn't used for driving yet
    virtual void setClearCount(int value) { clearCount = value; }
    virtual bool getIsBlocked() const { return isBlocked; }
    virtual void setIsBlocked(bool value) { isBlocked = value; }

    const CellList& getAllLinePos() const { return road; }
    CellPoints getOccupiedTiles() const;
    bool isOccupyTile(int row, int col) const;

    int getCurrentPosIndex() const;                             // index of its cell on the road; 0 also if not on it
    Direction getIndexDirection(int index) const;               // in which a car drives from that cell of the road
    Direction getCurrentDirection() const { return getIndexDirection(getCurrentPosIndex()); }

private:
    CellList road;
    bool isEnd = true;
    bool isBig = false;
    int clearCount = 0;
    bool isBlocked = false;
};
