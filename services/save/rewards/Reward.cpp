#include "services/save/rewards/Reward.h"

#include "framework/date/LMTimerUtil.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "services/save/rewards/RewardCfg.h"

using namespace engine;
using namespace lumaro2d;

Reward::Reward(RewardType type, int number) : type(type), number(number) {}

Reward* Reward::create(RewardType type, int number) { return finishCreate(new Reward(type, number), true); }

Reward* Reward::create(RewardCfg* cfg) {
    return cfg ? create(cfg->getType(), cfg->getCount()) : create(kRewardJewels, 0);
}

LMDictionary* Reward::encodeWithDictionary() {
    auto* dictionary = LMDictionary::create();
    dictionary->set(LMNumber::create(int(type)), "1");
    dictionary->set(LMNumber::create(number), "2");
    dictionary->set(LMNumber::create(livesOverMax), "3");
    dictionary->set(LMNumber::create(batteryOverMax), "4");
    return dictionary;
}

void Reward::initWithDictionary(LMDictionary* dictionary) {
    type = RewardType(LMDictionary::tryToGetIntValue(dictionary, "1"));
    number = LMDictionary::tryToGetIntValue(dictionary, "2");
    livesOverMax = LMDictionary::tryToGetBoolValue(dictionary, "3");
    batteryOverMax = LMDictionary::tryToGetBoolValue(dictionary, "4");
}

bool Reward::isUnlimited() const { return type == kRewardUnlimitedLives || isUnlimitedPropBooster(); }

bool Reward::isUnlimitedPropBooster() const {
    return type >= kRewardUnlimitedPreBooster1 && type <= kRewardUnlimitedPreBooster3;
}

bool Reward::isPropBooster() const { return getPropID(type) != kBoostNone; }
bool Reward::isHeadFrame() const { return type == kRewardHeadFrame101 || type == kRewardHeadFrame102; }
bool Reward::isHead() const { return type >= kRewardHead7 && type <= kRewardHead9; }

BoostID Reward::getPropID(RewardType type) {
    switch (type) {
        case kRewardPreBooster1:
        case kRewardUnlimitedPreBooster1: return kBoostSpiralCandy;
        case kRewardPreBooster2:
        case kRewardUnlimitedPreBooster2: return kBoostRainbowCandy;
        case kRewardPreBooster3:
        case kRewardUnlimitedPreBooster3: return kBoostDoubleButterfly;
        case kRewardGameBooster1: return kBoostHammer;
        case kRewardGameBooster2: return kBoostCrossHammer;
        case kRewardGameBooster3: return kBoostGlove;
        default: return kBoostNone;
    }
}

RewardType Reward::getBoosterRewardID(BoostID id) {
    switch (id) {
        case kBoostSpiralCandy: return kRewardPreBooster1;
        case kBoostRainbowCandy: return kRewardPreBooster2;
        case kBoostDoubleButterfly: return kRewardPreBooster3;
        case kBoostHammer: return kRewardGameBooster1;
        case kBoostCrossHammer: return kRewardGameBooster2;
        case kBoostGlove: return kRewardGameBooster3;
        default: return kRewardNone;
    }
}

RewardType Reward::getDisplayRewardID() const {
    return isUnlimitedPropBooster() ? getBoosterRewardID(getPropID(type)) : type;
}

std::string Reward::getNumString() const {
    if (!isUnlimited()) return LMString::createWithFormat("x%d", number)->getString();
    const int hours = number / 60, minutes = number % 60;
    if (hours < 1) return LMTimerUtil::localizedMinutesShort(minutes, 0);
    return LMTimerUtil::localizedHoursShort(hours, minutes);
}

static std::string emptyForZero(const std::string& text) { return text == "0" ? "" : text; }

std::string Reward::getLocalizedHoursNumber() const {
    return isUnlimited() ? emptyForZero(LMTimerUtil::localizedHoursNumber(number / 60, 0)) : "";
}

std::string Reward::getLocalizedMinutesNumber() const {
    return isUnlimited() ? emptyForZero(LMTimerUtil::localizedMinutesNumber(number % 60, 0)) : "";
}
