#pragma once

#include <string>

namespace lumaro2d {

// What the platform does for the game: tells its version, opens links, the store and other apps, and ends the game.
class LMAppHelper {
public:
    static std::string appVersion();
    static std::string appName();

    static void openUrl(const std::string& url);            // in the browser
    static void openInAppUrl(const std::string& url);
    static void showStoreRate();
    static void showStore(const std::string& appId, const std::string& marketId);
    static void showContactEmail();                         // opens an e-mail to the support, with a prepared text
    static void sendLevelsEmail() {}

    static bool isInstalledApp(const std::string& scheme);
    static void openInstalledApp(const std::string& scheme);

    static void didLaunch();                                // called at each start, so that `exitGame` works again
    static void exitGame();                                 // asks the host to end the game; later calls do nothing
};

std::string Lumaro2DVersion();

}  // namespace lumaro2d
