#pragma once

#include <string>

namespace engine {

// The language that the player set for the device, and its browser.
class DeviceInfo {
public:
    // 0 English, 1 Chinese, 2 French, 3 Italian, 4 German, 5 Spanish, 6 Dutch, 7 Russian, 8 Korean, 9 Japanese,
    // 10 Hungarian, 11 Portuguese, 12 Arabic, 13 Norwegian, 14 Polish, 15 Turkish, 16 Ukrainian, 17 Romanian,
    // 18 Bulgarian; 0 for any other.
    static int getLanguage();
    static std::string getLanguageCode();       // two small letters
    static void setLanguageCode(const std::string& code);   // tests; empty: the device's again
    // In the browser. False when that fails or nobody is there to see it, as off screen.
    static bool openUrl(const std::string& url);
};

}  // namespace engine
