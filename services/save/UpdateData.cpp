#include "services/save/UpdateData.h"

#include "framework/archive/LMCoder.h"
#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"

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
