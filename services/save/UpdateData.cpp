#include "services/save/UpdateData.h"

#include "framework/archive/LMCoder.h"
#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

UpdateData::UpdateData() = default;
UpdateData::~UpdateData() = default;

void UpdateData::encodeWithCoder(LMCoder* coder) {
    coder->encodeLMStringForKey(rewardedVersion, "1");
    if (updated) coder->encodeBoolForKey(true, "2");
    coder->encodeLMStringForKey(promptVersion, "3");
    coder->encodeLMStringForKey(buttonVersion, "4");
}

void UpdateData::initWithCoder(LMCoder* coder) {
    rewardedVersion = coder->decodeStringForKey("1");
    updated = coder->decodeBoolForKey("2");
    promptVersion = coder->decodeStringForKey("3");
    buttonVersion = coder->decodeStringForKey("4");
}

void UpdateData::didUpdateVersion(LMVersion* old, LMVersion* current) {
    if (updated || !old || !current || !isNewFeatureVersion(*old, *current)) return;
    updated = true;
    dataChanged();
}

void UpdateData::save() {
    SaveFile::saveChanges(this, FileConfig::getUpdateDataFilePath(), FileConfig::getUpdateDataFilePathBackup());
}

// Versions

static std::string runningVersion() { return DataManager::sharedAppInfo()->currentAppVersionStr(); }

bool UpdateData::isNewFeatureVersion(const LMVersion& old, const LMVersion& current) {
    return current > old && (old.getVersionCode1() != current.getVersionCode1() ||
                             old.getVersionCode2() != current.getVersionCode2());
}

bool UpdateData::isNewFeatureVersion(LMString* old, const std::string& current) {
    return !old || isNewFeatureVersion(LMVersion(old->getString()), LMVersion(current));
}

// When the player is asked to update the app, and rewarded for having done so

bool UpdateData::isUnlocked() { return DataManager::currentUser()->getUnlockLevel() >= kUnlockLevel; }

bool UpdateData::checkDisplayRewardAlert() {
    return isUnlocked() && updated && isNewFeatureVersion(rewardedVersion, runningVersion());
}

void UpdateData::didCollectUpdateRewared() {
    const std::string running = runningVersion();
    if (updated || !rewardedVersion || *rewardedVersion != running) dataChanged();
    updated = false;
    rewardedVersion = LMString::create(running);
}

bool UpdateData::checkDisplayAutoPopupUpdateAlert() {
    if (!isUnlocked() || !FirebaseConfig::isNewVersionAvailable(true)) return false;
    if (DataManager::currentUser()->ifAllLevelPassed()) return !promptShown;
    return isNewFeatureVersion(promptVersion, FirebaseConfig::getLatestVersionStr());
}

void UpdateData::didDisplayUpdateAlert() {
    rememberLatest(promptVersion);
    promptShown = true;
}

bool UpdateData::checkDisplayMainItem() { return isUnlocked() && FirebaseConfig::isNewVersionAvailable(true); }

bool UpdateData::checkDisplayMainItemReminder() {
    return isUnlocked() && isNewFeatureVersion(buttonVersion, FirebaseConfig::getLatestVersionStr());
}

void UpdateData::didPressMainItem() { rememberLatest(buttonVersion); }

void UpdateData::rememberLatest(RefPtr<LMString>& version) {
    const std::string latest = FirebaseConfig::getLatestVersionStr();
    if (!isNewFeatureVersion(version, latest)) return;
    version = LMString::create(latest);
    dataChanged();
}
