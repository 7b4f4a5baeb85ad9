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
struct Copies {
    std::string content, path, backup;
    std::function<void()> written;
};

struct Event {
    std::vector<Copies> records;
    bool isWhole = true;
};
Event* event = nullptr;                     // what `writeTogether` collects; null: files are written at once

// The main paths of records that could not be read because a file exists but can't be opened.
std::set<std::string> unread;

bool writeNow(const Copies& copies) {
    if (!Files::writeText(copies.path, copies.content)) return false;
    copies.written();
    return Files::writeCopy(copies.backup, copies.content);
}

bool writeAsOne(const std::vector<Copies>& records) {
    if (records.size() == 1) return writeNow(records.front());
    std::map<std::string, std::string> files;
    for (const Copies& copies : records) files[copies.path] = copies.content;
    if (!Files::writeTogether(files)) return false;
    for (const Copies& copies : records) {
        copies.written();
        Files::writeCopy(copies.backup, copies.content);
    }
    return true;
}

// Tries again to read a record of `unread`. If that succeeds, returns true, and the file's content replaces the
// record's: changes made since the first try are lost. That happens in the next frame, as callers may still use parts
// of the record.
bool isReadAgain(LMCoding* record, const std::string& path, const std::string& backup) {
    const RefPtr<LMCoder> coder = unread.count(path) > 0 ? SaveFile::read(path, backup) : nullptr;
    if (!coder) return false;
    InputQueue::call([record = RefPtr(record), coder, path] {
        if (unread.erase(path) > 0) record->initWithCoder(coder);
    });
    return true;
}
}  // namespace

LMCoder* SaveFile::read(const std::string& path, const std::string& backup) {
    if (auto* coder = LMKeyedArchiver::unarchiveObjectWithFile(path, kGameEncryptKey)) return coder;
    return LMKeyedArchiver::unarchiveObjectWithFile(backup, kGameEncryptKey);
}

bool SaveFile::isOutOfReach(const std::string& path, const std::string& backup) {
    const auto isClosed = [](const std::string& file) { return Files::exists(file) && !LMData::createWithFile(file); };
    return isClosed(path) || isClosed(backup);
}

void SaveFile::load(LMCoding* record, const std::string& path, const std::string& backup) {
    unread.erase(path);
    if (auto* coder = read(path, backup)) {
        record->initWithCoder(coder);
    } else if (isOutOfReach(path, backup)) {
        unread.insert(path);
    }
}

bool SaveFile::write(LMCoding* record, const std::string& path, const std::string& backup) {
    const auto* content = isReadAgain(record, path, backup)
                              ? nullptr
                              : LMKeyedArchiver::archiveObjectToData(record, kGameEncryptKey);
    return write(content, path, backup, [=] {
        unread.erase(path);
        record->coderCompleted();
    });
}

bool SaveFile::saveChanges(LMCoding* record, const std::string& path, const std::string& backup) {
    return !record->isCoderNeed() || write(record, path, backup);
}

bool SaveFile::write(const LMData* content, const std::string& path, const std::string& backup,
                     std::function<void()> written) {
    if (!content) {
        if (event) event->isWhole = false;
        return false;
    }
    Copies copies{content->asString(), path, backup, std::move(written)};
    if (!event) return writeNow(copies);
    event->records.push_back(std::move(copies));
    return true;
}

bool SaveFile::writeTogether(const std::function<void()>& save) {
    if (event) {
        save();
        return true;
    }
    Event saved;
    event = &saved;
    save();
    event = nullptr;
    return saved.isWhole && writeAsOne(saved.records);
}
