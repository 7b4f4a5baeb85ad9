#include "framework/localisation/LMLocalizedString.h"

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Plist.h"
#include "framework/localisation/LMLocalizedFile.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"

using namespace engine;

namespace lumaro2d {

LMLocalizedString* LMLocalizedString::sharedInstance() {
    static auto* shared = new LMLocalizedString;
    return shared;
}

LMLocalizedString::LMLocalizedString() : tables(RefPtr<LMDictionary>::adopt(new LMDictionary)) {}

LMString* LMLocalizedString::getLocalizedString(const std::string& key) { return getLocalizedString(key, ""); }

LMString* LMLocalizedString::getLocalizedString(const std::string& key, const std::string& table) {
    std::lock_guard lock(mutex);
    LMString* text = find(key, table);
    if (!text) return LMString::create("");

    keepForThisFrame(text);                 // the caller may still use it when the cache is cleared
    return text;
}

std::string LMLocalizedString::getLocalizedStringThreadSafe(const std::string& key, const std::string& table) {
    std::lock_guard lock(mutex);
    const LMString* text = find(key, table);
    return text ? text->getString() : "";
}

LMDictionary* LMLocalizedString::loadLocalizedStringFile(const std::string& table) {
    std::lock_guard lock(mutex);
    return load(table);
}

LMString* LMLocalizedString::find(const std::string& key, const std::string& table) {
    if (key.empty()) return nullptr;
    const std::string name = table.empty() ? kLMLocalizedDefaultPlist : table;
    const LMDictionary* texts = tables->tryToGetDictionaryValue(name);
    if (!texts) texts = load(name);
    LMString* text = texts ? texts->tryToGetStringValue(key) : nullptr;
    if (!text) Log::writeOnce("Warning: there is no text %s", key.c_str());
    return text;
}

// Uses no autoreleased objects, since it may run on a thread of the Java host.
LMDictionary* LMLocalizedString::load(const std::string& table) {
    if (table.empty()) return nullptr;
    const std::string path = Files::fullPath(LMLocalizedFile::sharedInstance()->getLocalizedFile(table, true));
    if (path.empty()) return nullptr;           // the next call looks for it again

    const auto texts = RefPtr<LMDictionary>::adopt(new LMDictionary);
    for (const auto& [key, value] : Plist::readMap(path)) {
        const std::string text = value.asString();
        if (!key.empty() && !text.empty()) texts->set(RefPtr<LMString>::adopt(new LMString(text)), key);
    }
    tables->set(texts.get(), table);
    return texts;
}

void LMLocalizedString::clearCache() { sharedInstance()->clearCacheData(); }

void LMLocalizedString::clearCacheData() {
    std::lock_guard lock(mutex);
    tables->clear();
}

}  // namespace lumaro2d
