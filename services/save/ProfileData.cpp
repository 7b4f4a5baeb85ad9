#include "services/save/ProfileData.h"

#include <charconv>

#include "engine/platform/Files.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "services/save/ChangeField.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"

using namespace engine;
using namespace lumaro2d;

// A set is kept as a dictionary with its members as keys.
static void encodeSet(LMCoder* coder, const std::set<int>& ids, const std::string& key) {
    if (ids.empty()) return;
    auto* dictionary = LMDictionary::create();
    for (int id : ids) dictionary->set(LMNumber::create(true), std::to_string(id));
    coder->encodeDictionaryForKey(dictionary, key);
}

static std::set<int> decodeSet(LMCoder* coder, const std::string& key) {
    std::set<int> ids;
    auto* dictionary = coder->decodeDictionaryForKey(key);
    if (!dictionary) return ids;
    for (const auto& entry : *dictionary) {
        int id = 0;
        const char* end = entry.first.data() + entry.first.size();
        const auto [stop, error] = std::from_chars(entry.first.data(), end, id);
        if (error == std::errc() && stop == end) ids.insert(id);
    }
    return ids;
}

void ProfileData::encodeWithCoder(LMCoder* coder) {
    encodeSet(coder, unlockedHeads, "e");
    encodeSet(coder, unlockedHeadFrames, "d");
    encodeSet(coder, hintedHeads, "g");
    encodeSet(coder, hintedHeadFrames, "f");
    if (headType != kDefaultHeadType) coder->encodeIntForKey(headType, "b");
    if (headFrameType != kDefaultHeadFrameType) coder->encodeIntForKey(headFrameType, "c");
}

void ProfileData::initWithCoder(LMCoder* coder) {
    unlockedHeads = decodeSet(coder, "e");
    unlockedHeadFrames = decodeSet(coder, "d");
    hintedHeads = decodeSet(coder, "g");
    hintedHeadFrames = decodeSet(coder, "f");
    headType = coder->decodeIntForKey("b", kDefaultHeadType);
    headFrameType = coder->decodeIntForKey("c", kDefaultHeadFrameType);
}

void ProfileData::setHeadType(HeadType type) { changeField(this, headType, type); }
void ProfileData::setHeadFrameType(HeadFrameType type) { changeField(this, headFrameType, type); }

std::string ProfileData::getUserName() {
    if (userName.empty() && Files::exists(FileConfig::getUserNameFilePath())) {
        userName = Files::readText(FileConfig::getUserNameFilePath());
    }
    if (userName.empty()) userName = kDefaultUserName;
    return userName;
}

void ProfileData::setUserName(const std::string& name) {
    if (userName == name) return;
    userName = name;
    Files::writeText(FileConfig::getUserNameFilePath(), name);
}

void ProfileData::changeMember(std::set<int>& ids, int id, bool member) {
    if (ids.count(id) == size_t(member)) return;
    if (member) {
        ids.insert(id);
    } else {
        ids.erase(id);
    }
    dataChanged();
}

bool ProfileData::isHeadUnlocked(int id) const { return id <= kLastFreeHead || unlockedHeads.count(id) > 0; }
bool ProfileData::isHeadFrameUnlocked(int id) const { return unlockedHeadFrames.count(id) > 0; }

void ProfileData::unlockHead(int id) {
    if (unlockedHeads.count(id) > 0) return;
    changeMember(unlockedHeads, id, true);
    setHeadNeedHinted(id, true);
}

void ProfileData::unlockHeadFrame(int id) {
    if (unlockedHeadFrames.count(id) > 0) return;
    changeMember(unlockedHeadFrames, id, true);
    setHeadFrameNeedHinted(id, true);
}

void ProfileData::setHeadNeedHinted(int id, bool on) { changeMember(hintedHeads, id, on); }
void ProfileData::setHeadFrameNeedHinted(int id, bool on) { changeMember(hintedHeadFrames, id, on); }
bool ProfileData::headNeedHinted(int id) const { return hintedHeads.count(id) > 0; }
bool ProfileData::headFrameNeedHinted(int id) const { return hintedHeadFrames.count(id) > 0; }
bool ProfileData::needHeadHinted() const { return !hintedHeads.empty(); }
bool ProfileData::needHeadFrameHinted() const { return !hintedHeadFrames.empty(); }
bool ProfileData::needHinted() const { return needHeadHinted() || needHeadFrameHinted(); }

void ProfileData::save() {
    SaveFile::saveChanges(this, FileConfig::getProfileDataFilePath(), FileConfig::getProfileDataFilePathForBackup());
}
