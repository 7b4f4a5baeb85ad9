#include "framework/localisation/LMLanguageManager.h"

#include <algorithm>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/platform/DeviceInfo.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/platform/LMDeviceHelper.h"

using namespace engine;

namespace lumaro2d {

namespace {
struct Language {
    const char* code;
    const char* name;
};

// In the order of `LMLanguageType`.
constexpr Language kLanguages[] = {
    {"", "Other"}, {"En", "English"}, {"Zh", "SimpleChinese"}, {"Zht", "TraditionalChinese"}, {"Fr", "French"},
    {"It", "Italian"}, {"De", "German"}, {"Es", "Spanish"}, {"Nl", "Dutch"}, {"Ru", "Russian"}, {"Ko", "Korean"},
    {"Ja", "Japanese"}, {"Hu", "Hungarian"}, {"Pt", "Portuguese"}, {"Ar", "Arabic"}, {"No", "Norwegian"},
    {"Pl", "Polish"}, {"Tr", "Turkish"}, {"Uk", "Ukrainian"}, {"Ro", "Romanian"}, {"Bg", "Bulgarian"}, {"Th", "Thai"},
    {"Vi", "Vietnamese"}, {"Id", "Indonesian"}, {"Hi", "Hindi"},
};

const Language& find(LMLanguageType language) {
    const auto index = static_cast<size_t>(language);
    return kLanguages[index < std::size(kLanguages) ? index : 0];
}
}  // namespace

LMLanguageManager* LMLanguageManager::sharedInstance() {
    static auto* shared = new LMLanguageManager;
    return shared;
}

LMLanguageType LMLanguageManager::getCurrentGameLanguage() {
    std::lock_guard lock(mutex);
    if (current == LMLanguageType::None) {
        const LMLanguageType device = getLanguageFromEngineLanguage(DeviceInfo::getLanguage());
        current = isSupported(device) ? device : LMLanguageType::English;
    }
    return current;
}

LMLanguageType LMLanguageManager::getSystemLanguage() {
    std::lock_guard lock(mutex);
    if (system == LMLanguageType::None) system = getLanguageFromEngineLanguage(DeviceInfo::getLanguage());
    return system;
}

void LMLanguageManager::setCurrentGameLanguage(LMLanguageType language) {
    {
        std::lock_guard lock(mutex);
        if (!isSupported(language)) {
            Log::write("Warning: setCurrentGameLanguage failed! Unsupport language! Add to support list first!!!!");
            return;
        }
        if (current == language) return;
        current = language;
    }
    LMLocalizedString::clearCache();
}

void LMLanguageManager::setSupportLanguage(const std::vector<LMLanguageType>& languages) {
    {
        std::lock_guard lock(mutex);
        supported = languages;
        if (current == LMLanguageType::None || isSupported(current)) return;
        current = LMLanguageType::None;
    }
    LMLocalizedString::clearCache();
}

void LMLanguageManager::addSupportLanguage(LMLanguageType language) {
    std::lock_guard lock(mutex);
    if (!isSupported(language)) supported.push_back(language);
}

bool LMLanguageManager::isSupportLanguage(LMLanguageType language) {
    std::lock_guard lock(mutex);
    return isSupported(language);
}

std::vector<LMLanguageType> LMLanguageManager::getAllSupportLanguage() {
    std::lock_guard lock(mutex);
    return supported;
}

bool LMLanguageManager::isSupported(LMLanguageType language) const {
    return std::find(supported.begin(), supported.end(), language) != supported.end();
}

std::string LMLanguageManager::getLanguageCode(LMLanguageType language) { return find(language).code; }

std::string LMLanguageManager::getLanguageName(LMLanguageType language) { return find(language).name; }

LMLanguageType LMLanguageManager::getLanguageFromEngineLanguage(int engineLanguage) {
    constexpr int kEnglish = 0, kChinese = 1, kLast = 18;
    if (engineLanguage == kEnglish) return getLanguageFromMissedCode(DeviceInfo::getLanguageCode().c_str());
    if (engineLanguage == kChinese) {
        return LMDeviceHelper::isChineseTraditionalSystem() ? LMLanguageType::TraditionalChinese
                                                            : LMLanguageType::SimpleChinese;
    }
    if (engineLanguage < 0 || engineLanguage > kLast) return LMLanguageType::English;
    return static_cast<LMLanguageType>(engineLanguage + 2);     // from French on, both lists have the same order
}

LMLanguageType LMLanguageManager::getLanguageFromMissedCode(const char* code) {
    const std::string_view start = std::string_view(code ? code : "").substr(0, 2);
    if (start == "th") return LMLanguageType::Thai;
    if (start == "vi") return LMLanguageType::Vietnamese;
    if (start == "id" || start == "in") return LMLanguageType::Indonesian;
    if (start == "hi") return LMLanguageType::Hindi;
    return LMLanguageType::English;
}

}  // namespace lumaro2d
