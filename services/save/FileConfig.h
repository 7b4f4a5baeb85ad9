#pragma once

#include <string>

// The full paths of the save files, which are in the writable folder.
class FileConfig {
public:
    static std::string getUserDataFilePath();
    static std::string getUserDataFilePathForBackup();
    static std::string getAppDataFilePath();
    static std::string getAppDataFilePathForBackup();
    static std::string getStoryDataFilePath();
    static std::string getStoryDataFilePathForBackup();
    static std::string getProfileDataFilePath();
    static std::string getProfileDataFilePathForBackup();
    static std::string getVideoDataFilePath();
    static std::string getVideoDataFilePathForBackup();
    static std::string getDailyBonusDataFilePath();
    static std::string getDailyBonusDataFilePathForBackup();
    static std::string getUpdateDataFilePath();
    static std::string getUpdateDataFilePathBackup();
    static std::string getTreasureChallengeFilePath();
    static std::string getTreasureChallengeFilePathBackup();
    static std::string getPiggyBankFilePath();
    static std::string getPiggyBankFilePathBackup();
    static std::string getRaceChallengeFilePath();
    static std::string getRaceChallengeFilePathBackup();
    static std::string getUserRoomFilePath(int group);
    static std::string getUserRoomPathForBackup(int group);
    static std::string getUserNameFilePath();
};
