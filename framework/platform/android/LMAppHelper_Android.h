#pragma once

#include <string>

namespace lumaro2d {

// The calls to the Java class "Lumaro2D/Utility/LMAppHelper".
class LMAppHelper_Android {
public:
    static std::string appVersion();
    static std::string appName();
    static void openInAppUrl(const std::string& url);
    static void showStoreRate();
    static void showStore(const std::string& appId, const std::string& marketId);
    static void showContactEmail(const std::string& address, const std::string& subject, const std::string& body);
    static bool isInstalledApp(const std::string& scheme);
    static void openInstalledApp(const std::string& scheme);
    static void exitGame();
};

}  // namespace lumaro2d
