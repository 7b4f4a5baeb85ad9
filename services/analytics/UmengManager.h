#pragma once

#include <map>
#include <string>

enum UmengBonusType : int {
    kUmengBonusNone = 0,
};

// A second analytics service, which this platform doesn't have: nothing here does anything.
class UmengManager {
public:
    static void setUserLevel(int level);
    static void startLevel(const std::string& level);
    static void finishLevel(const std::string& level);
    static void failLevel(const std::string& level);
    static void exitLevel(const std::string& level);
    static void pay(float cash, float coins);
    static void pay(float cash, const std::string& item, float price, int amount);
    static void buy(const std::string& item, float price, int amount);
    static void use(const std::string& item, float price, int amount);
    static void bonus(float coins, UmengBonusType type);
    static void bonus(const std::string& item, float price, int amount, UmengBonusType type);
    static void event(const std::string& name);
    static void event(const std::string& name, const std::string& label);
    static void event(const std::string& name, const std::map<std::string, std::string>& attributes);
    static void event(const std::string& name, const std::map<std::string, std::string>& attributes, int count);
};
