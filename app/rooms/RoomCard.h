#pragma once

#include "app/rooms/RoomCardBase.h"

enum StoryBuildingType : int;

// The card of a story room: a room that the player may enter, a locked room, or "coming soon".
class RoomCard : public RoomCardBase {
public:
    // If `roomID` is 0, the card says that more rooms are to come.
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
