#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "level/model/config/TileTraits.h"

class MoveableElementData;
class SpecialRepairData;
class TileCfg;

// One cell of the board during play: in which direction pieces leave it, which cells refill it, and which pieces
// refills bring. Linked cells retain each other, so their owner, `TilesLayerData`, calls `forgetOtherTiles` at the end.
class TileData : public TileTraits {
public:
    static TileData* create(TileCfg* cfg);
    TileData();
    ~TileData() override;
    void initWithCfg(TileCfg* cfg);                             // doesn't link it to other cells; null changes nothing

    // The other ends of a portal and of a jump of a conveyor belt; null for none.
    virtual TileData* getEnterPortalTileData() const { return enterPortal; }
    virtual void setEnterPortalTileData(TileData* value) { enterPortal = value; }
    virtual TileData* getExitPortalTileData() const { return exitPortal; }
    virtual void setExitPortalTileData(TileData* value) { exitPortal = value; }
    virtual TileData* getEnterConveyTileData() const { return enterConvey; }
    virtual void setEnterConveyTileData(TileData* value) { enterConvey = value; }
    virtual TileData* getExitConveyTileData() const { return exitConvey; }
    virtual void setExitConveyTileData(TileData* value) { exitConvey = value; }

    virtual bool getIsDeadTile() const { return isDead; }       // empty, and nothing can refill it now
    virtual void setIsDeadTile(bool value) { isDead = value; }
    virtual SpecialRepairData* getSpecialRepairData() const { return specialRepair; }   // null without a configuration
    virtual void setSpecialRepairData(SpecialRepairData* value);
    virtual bool getIsCovered() const { return isCovered; }     // lies under a picnic cloth or louvers
    virtual void setIsCovered(bool value) { isCovered = value; }
    virtual float getSavedMoveVelocityForEnter() const { return savedVelocity; }    // speed of the next new piece
    virtual void setSavedMoveVelocityForEnter(float value) { savedVelocity = value; }
    virtual int getTargetedMissile() const { return targetedMissile; }      // missiles that fly at it
    virtual void setTargetedMissile(int value) { targetedMissile = value; }
    virtual float getTempForbiddenDuration() const { return forbiddenDuration; }        // seconds without refills
    virtual void setTempForbiddenDuration(float value) { forbiddenDuration = value; }

    // The cell just behind this one, whose pieces move straight on into it. x is the row, y the column.
    engine::Vec2 getDirectRepairFrom() const;

    engine::Vector<TileData*>& getMinorRepairFromTiles() { return minorSources; }       // diagonal and side neighbours
    engine::Vector<TileData*>& getWindRepairFromOtherTiles() { return windSources; }    // neighbours blowing pieces in
    bool isWindRepairFromOtherTiles(int row, int col) const;

    // Pieces that wait outside the area being played. They come in before new ones, the nearest first.
    engine::Vector<MoveableElementData*>& getSavedNewElementDatas() { return savedElements; }

    CandyColors& getAllCandyColors() { return colors; }
    ElementColor randomCandyColor() const { return pickCandyColor(colors); }

    void forgetOtherTiles();

private:
    engine::Vector<TileData*> minorSources;
    engine::Vector<TileData*> windSources;
    engine::Vector<MoveableElementData*> savedElements;
    float savedVelocity;
    engine::RefPtr<TileData> enterPortal;
    engine::RefPtr<TileData> exitPortal;
    bool isDead = false;
    engine::RefPtr<SpecialRepairData> specialRepair;
    bool isCovered = false;
    engine::RefPtr<TileData> enterConvey;
    engine::RefPtr<TileData> exitConvey;
    int targetedMissile = 0;
    float forbiddenDuration = 0;
};
