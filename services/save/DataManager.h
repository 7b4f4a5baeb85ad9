#pragma once

#include <functional>

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

class AppData;
class AppInfo;
class AppPurchase;
class AppSettings;
class UserData;

// Owns the two root records, `UserData` and `AppData`, reads their files at its first use, and saves them. Screens
// change a record and then save at once.
class DataManager : public engine::Ref {
public:
    static DataManager* sharedInstance();
    static UserData* currentUser();
    static AppData* sharedAppData();
    static AppInfo* sharedAppInfo();
    static AppSettings* sharedAppSettings();
    static AppPurchase* sharedAppPurchase();

    // Write the file if something has changed or it is missing. False when that failed, or before the first use.
    static bool saveUserData();
    static bool saveAppData();
    static void saveDataManager();                  // saves everything, also the records with files of their own

    // Runs `event`, then saves all changed records of the player in one step. Use it for an event that changes several
    // of them, such as a prize that one record pays and another marks as claimed: whenever the process ends, the next
    // start finds either all of the event's changes or none. This includes what `event` saves by itself. After false
    // the next save tries again.
    static bool saveTogether(const std::function<void()>& event = {});

    // For tests: drops all records without saving them, so that the next use reads the files again.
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
