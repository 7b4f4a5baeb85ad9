#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class RewardCfg;

// What a reward gives. Save files and configurations contain these numbers.
enum RewardType : int {
    kRewardNone = 0,
    kRewardLife = 1,
    kRewardJewels = 2,
    kRewardCoins = 3,
    kRewardPreBooster1 = 21,
    kRewardPreBooster2 = 22,
    kRewardPreBooster3 = 23,
    kRewardGameBooster1 = 41,
    kRewardGameBooster2 = 42,
    kRewardGameBooster3 = 43,
    kRewardUnlimitedLives = 61,                 // 61 to 65 are counted in minutes
    kRewardUnlimitedPreBooster1 = 62,
    kRewardUnlimitedPreBooster2 = 63,
    kRewardUnlimitedPreBooster3 = 64,
    kRewardRandomUnlimitedPreBooster = 65,      // random kinds are drawn when they are granted
    kRewardRandomBooster = 81,
    kRewardRandomPreBooster = 82,
    kRewardRandomGameBooster = 83,
    kRewardHeadFrame101 = 101,
    kRewardHeadFrame102 = 102,
    kRewardMedal = 201,
    kRewardHead7 = 301,
    kRewardHead8 = 302,
    kRewardHead9 = 303,
    kRewardScrewBattery = 401,
    kRewardUnlimitedScrewBattery = 402,         // minutes
    kRewardScrewBooster1 = 501,
    kRewardScrewBooster2 = 502,
    kRewardScrewBooster3 = 503,
    kRewardScrewBooster4 = 504,
};

// Something that the player gets from a level, an event or the store. `UserData::addReward` grants it.
class Reward : public engine::Ref {
public:
    Reward() = default;
    Reward(RewardType type, int number);
    static Reward* create(RewardType type, int number);
    static Reward* create(RewardCfg* cfg);      // null gives 0 jewels

    // Other records save their rewards in this form.
    virtual lumaro2d::LMDictionary* encodeWithDictionary();
    virtual void initWithDictionary(lumaro2d::LMDictionary* dictionary);

    RewardType getID() const { return type; }
    int getNum() const { return number; }       // minutes for the unlimited kinds

    bool isUnlimited() const;                   // 61 to 64
    bool isUnlimitedPropBooster() const;
    bool isPropBooster() const;
    bool isHeadFrame() const;
    bool isHead() const;

    static BoostID getPropID(RewardType type);              // the booster that a type gives, 0 for none
    static RewardType getBoosterRewardID(BoostID id);
    RewardType getDisplayRewardID() const;                  // the type whose picture shows this reward

    // Whether lives or battery points from this reward may exceed the maximum.
    void setIsLivesOverMax(bool flag) { livesOverMax = flag; }
    bool getIsLivesOverMax() const { return livesOverMax; }
    void setIsBatteryOverMax(bool flag) { batteryOverMax = flag; }
    bool getIsBatteryOverMax() const { return batteryOverMax; }

    std::string getNumString() const;                       // "x3", or a time for the unlimited kinds
    std::string getLocalizedHoursNumber() const;            // empty for 0 hours, and unless the reward is unlimited
    std::string getLocalizedMinutesNumber() const;

private:
    RewardType type = kRewardNone;
    int number = 0;
    bool livesOverMax = true;
    bool batteryOverMax = true;
};
