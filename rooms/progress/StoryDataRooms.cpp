// The files that hold the rooms, three in each.

#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/platform/LMFileHelper.h"
#include "framework/values/LMEachDictionary.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/config/DataConfig.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"

using namespace engine;
using namespace lumaro2d;

static int getFileNumber(int roomID) { return (roomID + StoryData::kRoomNumPerFile - 1) / StoryData::kRoomNumPerFile; }

RoomData* StoryData::getRoomData(int roomID) {
    loadRoomFile(getFileNumber(roomID));
    return rooms.at(roomID);
}

void StoryData::addRoom(RoomData* room) {
    if (room) rooms.set(room->getID(), room);
}

void StoryData::loadRoomFile(int fileNumber) {
    if (!loadedFiles.insert(fileNumber).second) return;         // it has been read already

    const std::string path = FileConfig::getUserRoomFilePath(fileNumber);
    const std::string backup = FileConfig::getUserRoomPathForBackup(fileNumber);
    const auto* saved = LMKeyedArchiver::unarchiveArrayWithFile(path, kGameEncryptKey);
    const bool isMainFile = saved;
    if (!saved) saved = LMKeyedArchiver::unarchiveArrayWithFile(backup, kGameEncryptKey);
    // Tries again next time.
    if (!saved && SaveFile::isTemporarilyUnreadable(path, backup)) loadedFiles.erase(fileNumber);
    if (!saved || saved->empty()) return;
    if (isMainFile) LMFileHelper::copyFile(path, backup);

    eachDictionary(saved, [this](LMDictionary* dictionary) {
        const int roomID = dictionary->tryToGetIntValue(RoomData::kCoderKeyRoomID);
        if (auto* entered = rooms.at(roomID)) {
            entered->initWithDictionary(dictionary);            // entered while the file couldn't be read
        } else if (DataConfig::shareInstance()->getRoomCfg(roomID)) {
            rooms.set(roomID, RefPtr<RoomData>::adopt(new RoomData(dictionary)));
        } else {
            roomsWithoutCfg.set(roomID, dictionary);
        }
    });
}

void StoryData::roomChanged(int roomID) { changedFiles.insert(getFileNumber(roomID)); }
bool StoryData::saveRoom(int roomID) { return saveRoomFile(getFileNumber(roomID)); }

// Also writes the backup. The coins for a slot are spent, so the slot must not be lost with a single damaged file.
bool StoryData::saveRoomFile(int fileNumber) {
    loadRoomFile(fileNumber);
    auto* array = LMArray::create();
    const int last = fileNumber * kRoomNumPerFile;
    for (int roomID = last - kRoomNumPerFile + 1; roomID <= last; ++roomID) {
        if (auto* room = rooms.at(roomID)) {
            array->add(room->encodeWithDictionary());
        } else {
            array->add(roomsWithoutCfg.at(roomID));
        }
    }
    if (array->empty()) return false;
    changedFiles.insert(fileNumber);
    return SaveFile::write(LMKeyedArchiver::archiveArrayToData(array, kGameEncryptKey),
                           FileConfig::getUserRoomFilePath(fileNumber),
                           FileConfig::getUserRoomPathForBackup(fileNumber),
                           [=, this] { changedFiles.erase(fileNumber); });
}
