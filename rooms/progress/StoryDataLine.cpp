// The way through the rooms of the main story line, which are unlocked one after another.

#include <algorithm>

#include "rooms/config/BuildingCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/progress/StoryData.h"

using namespace engine;

RoomData* StoryData::findRoom(StoryBuildingType type, int buildingID, int roomID) const {
    auto* group = getStoryBuilding(type);
    auto* building = group ? group->getBuildingData(buildingID) : nullptr;
    return building ? building->getRoom(roomID) : nullptr;
}

// The room to show

RoomData* StoryData::getCurrentRoomData() {
    if (auto* room = findRoom(currentBuildingType, currentBuildingID, currentRoomID)) return room;
    auto* unlocked = getUnlockedRoomData(kStoryBuildingMain);
    currentBuildingType = kStoryBuildingMain;
    currentBuildingID = unlockedMainBuildingID;
    currentRoomID = unlockedMainRoomID;
    dataChanged();
    return unlocked;
}

void StoryData::setCurrentRoomData(RoomData* room) {
    if (!room) return;
    currentBuildingType = room->getBuildingType();
    currentBuildingID = room->getBuildingID();
    currentRoomID = room->getID();
    dataChanged();
}

// The last room unlocked

RoomData* StoryData::getUnlockedRoomData(StoryBuildingType type) {
    if (type != kStoryBuildingMain) return nullptr;
    auto* room = findRoom(type, unlockedMainBuildingID, unlockedMainRoomID);
    return room ? room : stepBackToExistingRoom();
}

// For an unlocked room that the configuration no longer has: the story goes on in the room before it, or else in the
// first room that is left. Null, and nothing changes, when there is no room at all.
RoomData* StoryData::stepBackToExistingRoom() {
    auto* group = getStoryBuilding(kStoryBuildingMain);
    if (!group) return nullptr;
    RoomData* nearest = nullptr;
    for (int buildingID : group->getStoryBuildingCfg()->getAllBuildingID()) {
        auto* building = group->getBuildingData(buildingID);
        if (!building) continue;
        for (int roomID : building->getBuildingCfg()->getAllRoomID()) {
            if (nearest && roomID >= unlockedMainRoomID) continue;
            if (auto* room = building->getRoom(roomID)) nearest = room;
        }
    }
    if (!nearest) return nullptr;
    unlockedMainBuildingID = nearest->getBuildingID();
    unlockedMainRoomID = nearest->getID();
    dataChanged();
    return nearest;
}

bool StoryData::isUnlockedRoom(StoryBuildingType type, int buildingID, int roomID) const {
    return type == kStoryBuildingMain && buildingID == unlockedMainBuildingID && roomID == unlockedMainRoomID;
}

bool StoryData::isBeforeUnlockedRoom(StoryBuildingType type, int buildingID, int roomID) const {
    auto* group = getStoryBuilding(type);
    if (type != kStoryBuildingMain || !group) return false;
    const auto* buildings = group->getStoryBuildingCfg();
    const int unlockedIndex = buildings->getIndexOfBuildingID(unlockedMainBuildingID);
    const int index = buildings->getIndexOfBuildingID(buildingID);
    if (index != unlockedIndex) return index < unlockedIndex;
    const auto* building = group->getBuildingData(buildingID);
    return building && building->getIndexOfRoomID(roomID) < building->getIndexOfRoomID(unlockedMainRoomID);
}

// The next room

// Only the last unlocked room opens the next one. An earlier room that is finished afterwards opens nothing.
void StoryData::checkNextRoom(StoryBuildingType type) {
    auto* unlocked = getUnlockedRoomData(type);
    if (unlocked && unlocked->isRoomFinished()) nextRoom(type);
}

void StoryData::nextRoom(StoryBuildingType type) {
    auto* next = getUnlockedRoomData(type) ? getMainNextRoomData() : nullptr;
    if (!next) return;
    if (next->isUnlock()) {
        setUnlockID(next);
    } else {
        unlockRoom(next);
        roomChanged(next->getID());
        setShowRoomNew(next->getID());
    }
    dataChanged();
}

RoomData* StoryData::getMainNextRoomData() {
    auto* group = getStoryBuilding(kStoryBuildingMain);
    auto* building = group ? group->getBuildingData(unlockedMainBuildingID) : nullptr;
    if (!building) return nullptr;
    if (!building->getBuildingCfg()->isLastRoomID(unlockedMainRoomID)) {
        return building->getRoom(building->getBuildingCfg()->getNextRoomID(unlockedMainRoomID));
    }
    building = group->getBuildingData(group->getStoryBuildingCfg()->getNextBuildingID(unlockedMainBuildingID));
    return building ? building->getRoom(building->getBuildingCfg()->getFirstRoomID()) : nullptr;
}

void StoryData::unlockRoom(RoomData* room) {
    if (!room) return;
    room->unlock();
    const auto type = room->getBuildingType();
    const int buildingID = room->getBuildingID(), roomID = room->getID();
    if (type == kStoryBuildingMain && !isUnlockedRoom(type, buildingID, roomID)
        && !isBeforeUnlockedRoom(type, buildingID, roomID)) {
        unlockedMainBuildingID = buildingID;
        unlockedMainRoomID = roomID;
    }
    setUnlockID(room);
    dataChanged();
}

void StoryData::setUnlockID(RoomData* room) {
    if (!room || !room->isUnlock() || room->getBuildingType() != kStoryBuildingMain) return;
    unlockedMainBuildingID = std::max(unlockedMainBuildingID, room->getBuildingID());
    unlockedMainRoomID = std::max(unlockedMainRoomID, room->getID());
    dataChanged();
}
