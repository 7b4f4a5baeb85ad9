#pragma once

#include <set>

#include "engine/base/Map.h"
#include "framework/archive/LMCoding.h"

namespace lumaro2d {
class LMDictionary;
}
class RoomData;
class StoryBuilding;
enum StoryBuildingType : int;

// The player's progress through the rooms: which room shows, which was unlocked last, and the state of all rooms
// entered so far. Rooms are saved three to a file. A file is read when one of its rooms is first asked for.
class StoryData : public lumaro2d::LMCoding {
public:
    static constexpr int kRoomNumPerFile = 3;
    static constexpr const char* kCoderKeyCurrentBuildingType = "1";
    static constexpr const char* kCoderKeyCurrentBuildingID = "2";
    static constexpr const char* kCoderKeyCurrentRoomID = "3";
    static constexpr const char* kCoderKeyUnlockedMainBuildingID = "4";
    static constexpr const char* kCoderKeyUnlockedMainRoomID = "5";
    static constexpr const char* kCoderKeyShowRoomReddot = "6";

    StoryData();
    ~StoryData() override;
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    void save();                                            // also writes the rooms that changed

    virtual StoryBuildingType getCurrentBuildingType() const { return currentBuildingType; }
    virtual int getCurrentBuildingID() const { return currentBuildingID; }
    virtual int getCurrentRoomID() const { return currentRoomID; }
    virtual int getUnlockedMainBuildingID() const { return unlockedMainBuildingID; }
    virtual int getUnlockedMainRoomID() const { return unlockedMainRoomID; }
    virtual int getShowRoomNew() const { return showRoomNew; }         // a new room to announce, 0 for none
    void setShowRoomNew(int roomID);

    StoryBuilding* getStoryBuilding(StoryBuildingType type) const;      // null when there is none
    const engine::Map<StoryBuildingType, StoryBuilding*>& getStoryBuildings() const { return storyBuildings; }

    // Rooms and their files, of which the first holds rooms 1 to 3.
    RoomData* getRoomData(int roomID);                      // null for a room that is neither saved nor added
    void addRoom(RoomData* room);
    void roomChanged(int roomID);                           // its file is written with the next save
    bool saveRoom(int roomID);                              // at once, with the other rooms of its file
    bool saveRoomFile(int fileNumber);                      // what can't be written now is written with the next save

    // The room that the story screen shows. If the configuration no longer has it, the last one unlocked; null when
    // there is no room at all.
    RoomData* getCurrentRoomData();
    void setCurrentRoomData(RoomData* room);

    // The rooms of the main story line are unlocked one after another. Rooms of other groups never count as unlocked.
    RoomData* getUnlockedRoomData(StoryBuildingType type);              // the last one unlocked; null for other groups
    bool isUnlockedRoom(StoryBuildingType type, int buildingID, int roomID) const;
    bool isBeforeUnlockedRoom(StoryBuildingType type, int buildingID, int roomID) const;
    void checkNextRoom(StoryBuildingType type);             // unlocks the next if the last unlocked room is finished
    void nextRoom(StoryBuildingType type);                  // unlocks the next room in any case
    RoomData* getMainNextRoomData();                        // null after the last room of the last building
    void unlockRoom(RoomData* room);
    void setUnlockID(RoomData* room);

private:
    void loadRoomFile(int fileNumber);
    RoomData* findRoom(StoryBuildingType type, int buildingID, int roomID) const;
    RoomData* stepBackToExistingRoom();

    engine::Map<int, RoomData*> rooms;
    engine::Map<StoryBuildingType, StoryBuilding*> storyBuildings;
    StoryBuildingType currentBuildingType;
    int currentBuildingID = 1;
    int currentRoomID = 1;
    int unlockedMainBuildingID = 1;
    int unlockedMainRoomID = 1;
    int showRoomNew = 0;

    std::set<int> loadedFiles;
    std::set<int> changedFiles;
    engine::Map<int, lumaro2d::LMDictionary*> roomsWithoutCfg;          // rooms of another version, saved unchanged
};
