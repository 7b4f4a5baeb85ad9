#pragma once

#include <string>

namespace lumaro2d {

// What the game asks of the platform about itself and other apps.
class LMAppHelper {
public:
    static std::string appVersion();
    static std::string appName();

    static void openUrl(const std::string& url);            // in the browser
    static void openInAppUrl(const std::string& url);
    static void showStoreRate();
    static void showStore(const std::string& appId, const std::string& marketId);
    static void showContactEmail();                         // a letter to the support, begun in the player's language
    static void sendLevelsEmail() {}

    static bool isInstalledApp(const std::string& scheme);
    static void openInstalledApp(const std::string& scheme);

    static void didLaunch();                                // called at each start, so that `exitGame` works again
    static void exitGame();                                 // only the first call counts; the host then ends the loop
};

std::string Lumaro2DVersion();

}  // namespace lumaro2d
