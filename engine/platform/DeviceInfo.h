#pragma once

#include <string>

namespace engine {

// The device's language and its browser.
class DeviceInfo {
public:
    // 0 English, 1 Chinese, 2 French, 3 Italian, 4 German, 5 Spanish, 6 Dutch, 7 Russian, 8 Korean, 9 Japanese,
    // 10 Hungarian, 11 Portuguese, 12 Arabic, 13 Norwegian, 14 Polish, 15 Turkish, 16 Ukrainian, 17 Romanian,
    // 18 Bulgarian; 0 for any other.
    static int getLanguage();
    static std::string getLanguageCode();       // two small letters
    static void setLanguageCode(const std::string& code);   // for tests; empty: the device's own again
    // Opens the address in the browser. False when that fails or when the game doesn't run on a screen.
    static bool openUrl(const std::string& url);
};

}  // namespace engine
