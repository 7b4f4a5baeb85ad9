#include "services/save/DataManager.h"

#include <utility>

#include "engine/platform/Files.h"
#include "framework/values/LMVersion.h"
#include "services/save/AppData.h"
#include "services/save/AppInfo.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

static DataManager* instance = nullptr;

DataManager::DataManager()
    : user(RefPtr<UserData>::adopt(new UserData())), app(RefPtr<AppData>::adopt(new AppData())) {}

DataManager::~DataManager() = default;

DataManager* DataManager::sharedInstance() {
    if (!instance) {
        instance = new DataManager();       // set before it loads, as records ask for the current user
        instance->load();
    }
    return instance;
}

void DataManager::reset() {
    if (DataManager* old = std::exchange(instance, nullptr)) old->release();
}

void DataManager::load() {
    Files::finishWrites();
    SaveFile::load(user, FileConfig::getUserDataFilePath(), FileConfig::getUserDataFilePathForBackup());
    SaveFile::load(app, FileConfig::getAppDataFilePath(), FileConfig::getAppDataFilePathForBackup());
    checkVersion();
}

void DataManager::checkVersion() {
    auto* info = app->getAppInfo();
    auto* before = info->localAppVersion();
    if (!info->updateVersion()) return;
    if (user->getUnlockLevel() >= UpdateData::kUnlockLevel) {
        user->getUpdateData()->didUpdateVersion(before, info->currentAppVersion());
    }
    // The version and the due reward are saved as one: a start that finds only the new version would never grant it.
    SaveFile::writeTogether([this] {
        user->saveExtra();
        appDataSave();
    });
}

UserData* DataManager::currentUser() { return sharedInstance()->user; }
AppData* DataManager::sharedAppData() { return sharedInstance()->app; }
AppInfo* DataManager::sharedAppInfo() { return sharedAppData()->getAppInfo(); }
AppSettings* DataManager::sharedAppSettings() { return sharedAppData()->getAppSettings(); }
AppPurchase* DataManager::sharedAppPurchase() { return sharedAppData()->getAppPurchase(); }
UserData* DataManager::getUserData() const { return user; }
AppData* DataManager::getAppData() const { return app; }

bool DataManager::saveUserData() { return instance && instance->userDataSave(); }
bool DataManager::saveAppData() { return instance && instance->appDataSave(); }

bool DataManager::saveTogether(const std::function<void()>& event) {
    return SaveFile::writeTogether([&] {
        if (event) event();
        if (!instance) return;
        instance->userDataSave();
        instance->user->saveExtra();
    });
}

void DataManager::saveDataManager() {
    if (instance) instance->save();
}

void DataManager::save() {
    userDataSave();
    appDataSave();
    user->saveExtra();
}

// Unlike other records a root is written when its file is missing, too.
static bool saveRoot(LMCoding* root, const std::string& path, const std::string& backup) {
    if (!root->isCoderNeed() && Files::exists(path)) return true;
    return SaveFile::write(root, path, backup);
}

bool DataManager::userDataSave() {
    return saveRoot(user, FileConfig::getUserDataFilePath(), FileConfig::getUserDataFilePathForBackup());
}

bool DataManager::appDataSave() {
    return saveRoot(app, FileConfig::getAppDataFilePath(), FileConfig::getAppDataFilePathForBackup());
}
