#pragma once

#include <cstdint>
#include <string>

// The calls to the Java class "Analysis/Firebase/FirebaseConfig". An unset key reads as empty, false or 0.
class FirebaseConfig_Android {
public:
    static void updateConfig();
    static std::string getStringForKey(const std::string& key);
    static bool getBoolForKey(const std::string& key);
    static int64_t getLongForKey(const std::string& key);
    static double getDoubleForKey(const std::string& key);
};
