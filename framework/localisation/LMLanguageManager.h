#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "framework/localisation/LMLanguageType.h"

namespace lumaro2d {

// The language that the game is shown in: the player's choice, else the device's where the game supports it, else
// English. Any thread may call this class.
class LMLanguageManager {
public:
    static LMLanguageManager* sharedInstance();
    virtual ~LMLanguageManager() = default;

    static LMLanguageType currentGameLanguage() { return sharedInstance()->getCurrentGameLanguage(); }
    static LMLanguageType systemLanguage() { return sharedInstance()->getSystemLanguage(); }
    LMLanguageType getCurrentGameLanguage();
    LMLanguageType getSystemLanguage();                     // the device's, cached at the first call

    // Ignores a language that isn't supported. The caller posts the event by which labels change their texts.
    void setCurrentGameLanguage(LMLanguageType language);

    // When the current language isn't in the list, it is chosen anew: the device's or English.
    void setSupportLanguage(const std::vector<LMLanguageType>& languages);
    void addSupportLanguage(LMLanguageType language);
    bool isSupportLanguage(LMLanguageType language);
    std::vector<LMLanguageType> getAllSupportLanguage();

    static std::string getLanguageCode(LMLanguageType language);    // "Fr", as in the names of files; empty for none
    static std::string getLanguageName(LMLanguageType language);    // "French"

    static LMLanguageType getLanguageFromEngineLanguage(int engineLanguage);    // from `DeviceInfo::getLanguage`

    // By the device's language code, for languages without a number in `DeviceInfo`. English for any other code.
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
