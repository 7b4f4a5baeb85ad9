#include "engine/platform/DeviceInfo.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <memory>

#include <SDL_locale.h>
#include <SDL_misc.h>
#include <SDL_stdinc.h>

#include "engine/platform/Window.h"

namespace engine {

namespace {
// The languages' codes, in the order of `getLanguage`'s numbers.
constexpr const char* kCodes[] = {"en", "zh", "fr", "it", "de", "es", "nl", "ru", "ko", "ja",
                                  "hu", "pt", "ar", "no", "pl", "tr", "uk", "ro", "bg"};

std::string chosenCode;     // empty: ask the device

std::string readDeviceCode() {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    const std::string code = locales && locales->language ? locales->language : "";
    const bool known = code.size() == 2 && std::islower(static_cast<unsigned char>(code[0]));
    return known ? code : "en";
}
}  // namespace

int DeviceInfo::getLanguage() {
    std::string code = getLanguageCode();
    if (code == "nb" || code == "nn") code = "no";      // the two written forms of Norwegian
    const auto found = std::find(std::begin(kCodes), std::end(kCodes), code);
    return found == std::end(kCodes) ? 0 : static_cast<int>(found - std::begin(kCodes));
}

std::string DeviceInfo::getLanguageCode() { return chosenCode.empty() ? readDeviceCode() : chosenCode; }

void DeviceInfo::setLanguageCode(const std::string& code) { chosenCode = code; }

bool DeviceInfo::openUrl(const std::string& url) {
    if (url.empty() || Window::getMode() != Window::Mode::Screen) return false;
    return SDL_OpenURL(url.c_str()) == 0;
}

}  // namespace engine
