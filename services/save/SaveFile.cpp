#include "services/save/SaveFile.h"

#include "framework/BuildSettings.h"
#include "framework/archive/LMCoder.h"
#include "framework/archive/LMCoding.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/platform/LMFileHelper.h"

using namespace lumaro2d;

LMCoder* SaveFile::read(const std::string& path, const std::string& backup) {
    if (auto* coder = LMKeyedArchiver::unarchiveObjectWithFile(path, kGameEncryptKey)) return coder;
    return LMKeyedArchiver::unarchiveObjectWithFile(backup, kGameEncryptKey);
}

void SaveFile::load(LMCoding* record, const std::string& path, const std::string& backup) {
    if (auto* coder = read(path, backup)) record->initWithCoder(coder);
}

bool SaveFile::write(LMCoding* record, const std::string& path, const std::string& backup) {
    if (!LMKeyedArchiver::archiveObjectToFile(record, path, kGameEncryptKey)) return false;
    record->coderCompleted();
    return LMFileHelper::copyFile(path, backup);
}

bool SaveFile::saveChanges(LMCoding* record, const std::string& path, const std::string& backup) {
    return !record->isCoderNeed() || write(record, path, backup);
}
