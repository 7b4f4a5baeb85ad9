#pragma once

#include "engine/base/RefPtr.h"

enum PlaceEffectTaskType : int {
    kPlaceRows = 1,
    kPlaceCols = 2,
    kPlaceBombs = 3,
    kPlaceSameColors = 4,
    kPlaceMissiles = 5,
    kPlaceRowsAndCols = 6,          // `placeCount` rows and as many columns
};

// An order for special pieces, which replace random candies as soon as the board rests.
class PlaceEffectTask : public engine::Ref {
public:
    static PlaceEffectTask* create(PlaceEffectTaskType type, int placeCount) {
        auto* task = new PlaceEffectTask();
        task->type = type;
        task->placeCount = placeCount;
        return engine::finishCreate(task, true);
    }
    virtual bool getFromBooster() const { return fromBooster; }         // for a booster that was chosen before the level
    virtual void setFromBooster(bool value) { fromBooster = value; }
    virtual int getPlaceCount() const { return placeCount; }
    virtual void setPlaceCount(int value) { placeCount = value; }
    int getPlacedCount() const { return placedCount; }                  // pieces that are on the board already
    void setPlacedCount(int value) { placedCount = value; }
    virtual PlaceEffectTaskType getPlaceEffectTaskType() const { return type; }
    virtual void setPlaceEffectTaskType(PlaceEffectTaskType value) { type = value; }

private:
    bool fromBooster = false;
    int placeCount = 0, placedCount = 0;
    PlaceEffectTaskType type = kPlaceRows;
};
