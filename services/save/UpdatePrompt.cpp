// When the player is asked to update the app, and rewarded for having done so.

#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

static std::string runningVersion() { return DataManager::sharedAppInfo()->currentAppVersionStr(); }

bool FirebaseConfig::isNewVersionAvailable(bool majorOrMinorOnly) {
    auto* latest = getLatestVersion();
    auto* running = DataManager::sharedAppInfo()->currentAppVersion();
    if (!latest || !running) return false;
    return majorOrMinorOnly ? UpdateData::isNewFeatureVersion(*running, *latest) : latest->isHigherThan(running);
}

bool UpdateData::isNewFeatureVersion(const LMVersion& old, const LMVersion& current) {
    return current > old && (old.getVersionCode1() != current.getVersionCode1() ||
                             old.getVersionCode2() != current.getVersionCode2());
}

bool UpdateData::isNewFeatureVersion(LMString* old, const std::string& current) {
    return !old || isNewFeatureVersion(LMVersion(old->getString()), LMVersion(current));
}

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
