#pragma once

#include "engine/base/RefPtr.h"

class ElementData;
class TileData;

enum MissileMissionType : int {
    kMissionNone = 0,               // no target yet
    kMissionElement = 1,
    kMissionTile = 2,
};

// What one flying rocket, of a missile or a firework, aims at.
class MissileMission : public engine::Ref {
public:
    static MissileMission* create();
    MissileMission();
    ~MissileMission() override;

    virtual bool getNeedRefresh() const { return needRefresh; }             // the rocket may change its target
    virtual void setNeedRefresh(bool value) { needRefresh = value; }
    virtual bool getMissionCompleted() const { return isCompleted; }
    virtual void setMissionCompleted(bool value) { isCompleted = value; }
    virtual MissileMissionType getMissileMissionType() const { return type; }
    virtual void setMissileMissionType(MissileMissionType value) { type = value; }
    virtual TileData* getTargetTileData() const { return tile; }            // null for none
    virtual void setTargetTileData(TileData* value);
    virtual ElementData* getTargetElementData() const { return element; }   // null for none
    virtual void setTargetElementData(ElementData* value);

private:
    bool needRefresh = true;
    bool isCompleted = false;
    MissileMissionType type = kMissionNone;
    engine::RefPtr<TileData> tile;
    engine::RefPtr<ElementData> element;
};
