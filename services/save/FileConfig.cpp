#include "services/save/FileConfig.h"

#include "engine/platform/Files.h"

using namespace engine;

static std::string inWritableFolder(const std::string& name) {
    return Files::getWritableFolder() + name;
}

std::string FileConfig::getUserDataFilePath() { return inWritableFolder("userdata.bin"); }
std::string FileConfig::getUserDataFilePathForBackup() { return inWritableFolder("userdatabk.bin"); }
std::string FileConfig::getAppDataFilePath() { return inWritableFolder("appdata.bin"); }
std::string FileConfig::getAppDataFilePathForBackup() { return inWritableFolder("appdatabk.bin"); }
std::string FileConfig::getStoryDataFilePath() { return inWritableFolder("storydata.bin"); }

// Misspelt, but existing installations have a backup of this name.
std::string FileConfig::getStoryDataFilePathForBackup() { return inWritableFolder("storysdatabk.bin"); }

std::string FileConfig::getProfileDataFilePath() { return inWritableFolder("profiledata.bin"); }
std::string FileConfig::getProfileDataFilePathForBackup() { return inWritableFolder("profiledatabk.bin"); }
std::string FileConfig::getVideoDataFilePath() { return inWritableFolder("videodata.bin"); }
std::string FileConfig::getVideoDataFilePathForBackup() { return inWritableFolder("videodatabk.bin"); }
std::string FileConfig::getDailyBonusDataFilePath() { return inWritableFolder("dailybonusdata.bin"); }
std::string FileConfig::getDailyBonusDataFilePathForBackup() { return inWritableFolder("dailybonusdatabk.bin"); }
std::string FileConfig::getUpdateDataFilePath() { return inWritableFolder("updatedata.bin"); }
std::string FileConfig::getUpdateDataFilePathBackup() { return inWritableFolder("updatedatabk.bin"); }
std::string FileConfig::getTreasureChallengeFilePath() { return inWritableFolder("treasurechallenge.bin"); }
std::string FileConfig::getTreasureChallengeFilePathBackup() { return inWritableFolder("treasurechallengebk.bin"); }
std::string FileConfig::getPiggyBankFilePath() { return inWritableFolder("piggybank.bin"); }
std::string FileConfig::getPiggyBankFilePathBackup() { return inWritableFolder("piggybankbk.bin"); }
std::string FileConfig::getRaceChallengeFilePath() { return inWritableFolder("racechallenge.bin"); }
std::string FileConfig::getRaceChallengeFilePathBackup() { return inWritableFolder("racechallengebk.bin"); }

std::string FileConfig::getUserRoomFilePath(int group) {
    return inWritableFolder("userrooms" + std::to_string(group) + ".bin");
}

std::string FileConfig::getUserRoomPathForBackup(int group) {
    return inWritableFolder("userroomsbk" + std::to_string(group) + ".bin");
}

std::string FileConfig::getUserNameFilePath() { return inWritableFolder("userName.bin"); }
