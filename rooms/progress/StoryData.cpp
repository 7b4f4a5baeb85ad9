#include "rooms/progress/StoryData.h"

#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"
#include "rooms/config/BuildingCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryBuilding.h"
#include "services/config/DataConfig.h"
#include "services/save/ChangeField.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"

using namespace engine;
using namespace lumaro2d;

StoryData::StoryData() : currentBuildingType(kStoryBuildingMain) {
    auto* config = DataConfig::shareInstance();
    const auto& groups = config->getStoryBuildingConfigMap();
    for (const auto& [type, group] : groups) {
        storyBuildings.set(type, RefPtr<StoryBuilding>::adopt(new StoryBuilding(group)));
    }
    const auto* main = groups.at(kStoryBuildingMain);
    const auto* first = main ? config->getBuildingCfg(main->getFirstBuildingID()) : nullptr;
    if (!first) return;
    currentBuildingID = unlockedMainBuildingID = first->getID();
    currentRoomID = unlockedMainRoomID = first->getFirstRoomID();
}

StoryData::~StoryData() = default;

void StoryData::encodeWithCoder(LMCoder* coder) {
    if (currentBuildingType != 1) coder->encodeIntForKey(currentBuildingType, kCoderKeyCurrentBuildingType);
    if (currentBuildingID != 1) coder->encodeIntForKey(currentBuildingID, kCoderKeyCurrentBuildingID);
    if (currentRoomID != 1) coder->encodeIntForKey(currentRoomID, kCoderKeyCurrentRoomID);
    if (unlockedMainBuildingID != 1) coder->encodeIntForKey(unlockedMainBuildingID, kCoderKeyUnlockedMainBuildingID);
    if (unlockedMainRoomID != 1) coder->encodeIntForKey(unlockedMainRoomID, kCoderKeyUnlockedMainRoomID);
    if (showRoomNew != 0) coder->encodeIntForKey(showRoomNew, kCoderKeyShowRoomReddot);
}

void StoryData::initWithCoder(LMCoder* coder) {
    currentBuildingType = StoryBuildingType(coder->decodeIntForKey(kCoderKeyCurrentBuildingType, 1));
    currentBuildingID = coder->decodeIntForKey(kCoderKeyCurrentBuildingID, 1);
    currentRoomID = coder->decodeIntForKey(kCoderKeyCurrentRoomID, 1);
    unlockedMainBuildingID = coder->decodeIntForKey(kCoderKeyUnlockedMainBuildingID, 1);
    unlockedMainRoomID = coder->decodeIntForKey(kCoderKeyUnlockedMainRoomID, 1);
    showRoomNew = coder->decodeIntForKey(kCoderKeyShowRoomReddot);
}

void StoryData::save() {
    SaveFile::saveChanges(this, FileConfig::getStoryDataFilePath(), FileConfig::getStoryDataFilePathForBackup());
    const std::set<int> changed = changedFiles;     // a copy: `saveRoomFile` removes what it has written
    for (int fileNumber : changed) saveRoomFile(fileNumber);
}

void StoryData::setShowRoomNew(int roomID) { changeField(this, showRoomNew, roomID); }
StoryBuilding* StoryData::getStoryBuilding(StoryBuildingType type) const { return storyBuildings.at(type); }
