#pragma once

#include "engine/base/Ref.h"

enum StoryBuildingType : int;

// One room whose last piece of furniture was placed.
class TAEventRoom : public engine::Ref {
public:
    virtual StoryBuildingType getBuildingType() { return buildingType; }
    virtual void setBuildingType(StoryBuildingType type) { buildingType = type; }
    virtual int getBuildingID() { return buildingID; }
    virtual void setBuildingID(int id) { buildingID = id; }
    virtual int getRoomID() { return roomID; }
    virtual void setRoomID(int id) { roomID = id; }

private:
    StoryBuildingType buildingType = StoryBuildingType(0);
    int buildingID = 0;
    int roomID = 0;
};
