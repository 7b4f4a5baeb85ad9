#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "framework/localisation/LMLanguageType.h"

namespace lumaro2d {

// The language that the game speaks: the player's choice, else the device's where the game supports it, else English.
// Any thread may ask.
class LMLanguageManager {
public:
    static LMLanguageManager* sharedInstance();
    virtual ~LMLanguageManager() = default;

    static LMLanguageType currentGameLanguage() { return sharedInstance()->getCurrentGameLanguage(); }
    static LMLanguageType systemLanguage() { return sharedInstance()->getSystemLanguage(); }
    LMLanguageType getCurrentGameLanguage();
    LMLanguageType getSystemLanguage();                     // the device's, as it was when first asked

    // A language that isn't supported is refused. Labels learn of a change by the event that the caller posts.
    void setCurrentGameLanguage(LMLanguageType language);

    // Drops a current language that is not in the list.
    void setSupportLanguage(const std::vector<LMLanguageType>& languages);
    void addSupportLanguage(LMLanguageType language);
    bool isSupportLanguage(LMLanguageType language);
    std::vector<LMLanguageType> getAllSupportLanguage();

    static std::string getLanguageCode(LMLanguageType language);    // "Fr", as in the names of files; empty for none
    static std::string getLanguageName(LMLanguageType language);    // "French"

    static LMLanguageType getLanguageFromEngineLanguage(int engineLanguage);    // a number from `DeviceInfo::getLanguage`

    // By the device's code, for languages that `DeviceInfo` has no number for. English for any other code.
    static LMLanguageType getLanguageFromMissedCode(const char* code);

private:
    LMLanguageManager() = default;

    bool isSupported(LMLanguageType language) const;

    std::mutex mutex;                                       // guards all below
    LMLanguageType system = LMLanguageType::None;
    LMLanguageType current = LMLanguageType::None;
    std::vector<LMLanguageType> supported = {LMLanguageType::English, LMLanguageType::SimpleChinese,
                                             LMLanguageType::TraditionalChinese};
};

}  // namespace lumaro2d
