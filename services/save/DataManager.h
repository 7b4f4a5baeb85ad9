#pragma once

#include <functional>

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

class AppData;
class AppInfo;
class AppPurchase;
class AppSettings;
class UserData;

// Owns the two save roots, reads them at its first use and saves them. Screens change a record and then save at once.
class DataManager : public engine::Ref {
public:
    static DataManager* sharedInstance();
    static UserData* currentUser();
    static AppData* sharedAppData();
    static AppInfo* sharedAppInfo();
    static AppSettings* sharedAppSettings();
    static AppPurchase* sharedAppPurchase();

    // Write what changed or is missing. False when a write failed, or before the first use.
    static bool saveUserData();
    static bool saveAppData();
    static void saveDataManager();                  // everything, the records with files of their own too

    // For an event that changes several records, such as a prize that is paid here and marked as claimed there: writes
    // the player's record with all others of the player that have changed, as one. Whatever moment the process ends
    // at, the next start finds the whole event or nothing of it. After false the next save tries again. What `event`
    // saves by itself belongs to it.
    static bool saveTogether(const std::function<void()>& event = {});

    // Lets go of everything without saving, so that the next use reads the files again. For tests.
    static void reset();

    UserData* getUserData() const;
    AppData* getAppData() const;
    void save();
    bool userDataSave();
    bool appDataSave();

private:
    DataManager();
    ~DataManager() override;
    void load();
    void checkVersion();

    engine::RefPtr<UserData> user;
    engine::RefPtr<AppData> app;
};
