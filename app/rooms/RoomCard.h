#pragma once

#include "app/rooms/RoomCardBase.h"

enum StoryBuildingType : int;

// A room of the story: one that the player may enter, a locked one, or a promise of more.
class RoomCard : public RoomCardBase {
public:
    // If all are 0, the card says that more rooms are to come.
    static RoomCard* create(StoryBuildingType type, int buildingID, int roomID, const TapCallback& callback);

    using RoomCardBase::init;
    virtual bool init(StoryBuildingType type, int buildingID, int roomID, const TapCallback& callback);

    virtual StoryBuildingType getType() const { return type; }
    virtual int getBuildingID() const { return buildingID; }
    virtual int getRoomID() const { return roomID; }
    bool canEnter() const;

protected:
    virtual void initRoomProgress();
    virtual void initRoomLock();
    virtual void initComingSoon();
    std::string getCardSpriteFile() const override;

private:
    void addShade();

    StoryBuildingType type{};
    int buildingID = 0, roomID = 0;
};
