#pragma once

#include <mutex>
#include <string>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

class LMDictionary;
class LMString;

inline constexpr const char* kLMLocalizedDefaultPlist = "Text/LMLocalizedText/LMLocalizedText.plist";

// The texts of the current language, by table (a plist in the assets) and key. Tables are read once and kept until the
// language changes. A missing text is empty, never its key.
class LMLocalizedString : public engine::Ref {
public:
    static LMLocalizedString* sharedInstance();

    // Never null. On the main thread only.
    LMString* getLocalizedString(const std::string& key);
    LMString* getLocalizedString(const std::string& key, const std::string& table);

    // May be called on any thread, as the Java host does.
    std::string getLocalizedStringThreadSafe(const std::string& key, const std::string& table);

    // Reads a table from its file, even if it was read before. Null when there is no file for it.
    LMDictionary* loadLocalizedStringFile(const std::string& table);

    static void clearCache();
    void clearCacheData();

private:
    LMLocalizedString();

    // These are called with the lock held. Null when missing.
    LMString* find(const std::string& key, const std::string& table);
    LMDictionary* load(const std::string& table);

    std::mutex mutex;
    engine::RefPtr<LMDictionary> tables;
};

}  // namespace lumaro2d
