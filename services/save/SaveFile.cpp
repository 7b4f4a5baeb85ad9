#include "services/save/SaveFile.h"

#include <map>
#include <set>
#include <utility>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "engine/platform/InputQueue.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMCoder.h"
#include "framework/archive/LMCoding.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/values/LMData.h"

using namespace engine;
using namespace lumaro2d;

namespace {
struct RecordFile {
    std::string content, path, backup;
    std::function<void()> written;
};

struct Batch {
    std::vector<RecordFile> files;
    bool isComplete = true;
};
Batch* batch = nullptr;                     // what `writeTogether` collects; null: files are written at once

// The main paths of records that could not be read because a file exists but can't be opened.
std::set<std::string> unreadFiles;

bool writeNow(const RecordFile& file) {
    if (!Files::writeText(file.path, file.content)) return false;
    file.written();
    return Files::writeWithoutSync(file.backup, file.content);
}

bool writeInOneStep(const std::vector<RecordFile>& files) {
    if (files.size() == 1) return writeNow(files.front());
    std::map<std::string, std::string> contents;
    for (const RecordFile& file : files) contents[file.path] = file.content;
    if (!Files::writeTogether(contents)) return false;
    for (const RecordFile& file : files) {
        file.written();
        Files::writeWithoutSync(file.backup, file.content);
    }
    return true;
}

// Tries again to read a record of `unreadFiles`. If that succeeds, returns true, and the file's content replaces the
// record's: changes made since the first try are lost. That happens in the next frame, as callers may still use parts
// of the record.
bool retryRead(LMCoding* record, const std::string& path, const std::string& backup) {
    const RefPtr<LMCoder> coder = unreadFiles.count(path) > 0 ? SaveFile::read(path, backup) : nullptr;
    if (!coder) return false;
    InputQueue::call([record = RefPtr(record), coder, path] {
        if (unreadFiles.erase(path) > 0) record->initWithCoder(coder);
    });
    return true;
}
}  // namespace

LMCoder* SaveFile::read(const std::string& path, const std::string& backup) {
    if (auto* coder = LMKeyedArchiver::unarchiveObjectWithFile(path, kGameEncryptKey)) return coder;
    return LMKeyedArchiver::unarchiveObjectWithFile(backup, kGameEncryptKey);
}

bool SaveFile::isTemporarilyUnreadable(const std::string& path, const std::string& backup) {
    const auto cantOpen = [](const std::string& file) { return Files::exists(file) && !LMData::createWithFile(file); };
    return cantOpen(path) || cantOpen(backup);
}

void SaveFile::load(LMCoding* record, const std::string& path, const std::string& backup) {
    unreadFiles.erase(path);
    if (auto* coder = read(path, backup)) {
        record->initWithCoder(coder);
    } else if (isTemporarilyUnreadable(path, backup)) {
        unreadFiles.insert(path);
    }
}

bool SaveFile::write(LMCoding* record, const std::string& path, const std::string& backup) {
    const auto* content = retryRead(record, path, backup)
                              ? nullptr
                              : LMKeyedArchiver::archiveObjectToData(record, kGameEncryptKey);
    return write(content, path, backup, [=] {
        unreadFiles.erase(path);
        record->coderCompleted();
    });
}

bool SaveFile::saveChanges(LMCoding* record, const std::string& path, const std::string& backup) {
    return !record->isCoderNeed() || write(record, path, backup);
}

bool SaveFile::write(const LMData* content, const std::string& path, const std::string& backup,
                     std::function<void()> written) {
    if (!content) {
        if (batch) batch->isComplete = false;
        return false;
    }
    RecordFile file{content->asString(), path, backup, std::move(written)};
    if (!batch) return writeNow(file);
    batch->files.push_back(std::move(file));
    return true;
}

bool SaveFile::writeTogether(const std::function<void()>& save) {
    if (batch) {
        save();
        return true;
    }
    Batch collected;
    batch = &collected;
    save();
    batch = nullptr;
    return collected.isComplete && writeInOneStep(collected.files);
}
