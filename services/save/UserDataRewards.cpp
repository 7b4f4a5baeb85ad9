// How a reward becomes a change of the player's records.

#include "events/treasure/TreasureChallenge.h"
#include "framework/values/LMRandom.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAManager.h"
#include "services/save/CoinData.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/ProfileData.h"
#include "services/save/PropData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/ScrewPropData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

static constexpr double kMinute = 60;

static RewardType drawFrom(RewardType first) { return RewardType(LMRandom::randomIntBetween(first, first + 2)); }

static RewardType resolveRandom(RewardType type) {
    switch (type) {
        case kRewardRandomBooster: return drawFrom(LMRandom::randomBool() ? kRewardPreBooster1 : kRewardGameBooster1);
        case kRewardRandomPreBooster: return drawFrom(kRewardPreBooster1);
        case kRewardRandomGameBooster: return drawFrom(kRewardGameBooster1);
        case kRewardRandomUnlimitedPreBooster: return drawFrom(kRewardUnlimitedPreBooster1);
        default: return type;
    }
}

RewardType UserData::addReward(Reward* reward, int multiplier, bool displayTemp) {
    if (!reward) return kRewardNone;
    const RewardType type = resolveRandom(reward->getID());
    const int n = multiplier * reward->getNum();

    switch (type) {
        case kRewardLife:
            if (displayTemp) lives->changeToDisplayTemp();
            lives->reward(n, reward->getIsLivesOverMax(), false);
            break;
        case kRewardUnlimitedLives:
            if (displayTemp) lives->changeToDisplayTemp();
            lives->rewardUnlimited(n * kMinute, false);
            break;
        case kRewardJewels:
            if (displayTemp) jewels->changeToDisplayTemp();
            jewels->reward(n, false);
            break;
        case kRewardCoins:
            if (displayTemp) coins->changeToDisplayTemp();
            coins->reward(n, false);
            break;
        case kRewardScrewBattery:
            if (displayTemp) screwBattery->changeToDisplayTemp();
            screwBattery->reward(n, reward->getIsBatteryOverMax(), false);
            break;
        case kRewardUnlimitedScrewBattery:
            if (displayTemp) screwBattery->changeToDisplayTemp();
            screwBattery->rewardUnlimited(n * kMinute, false);
            break;
        case kRewardHeadFrame101:
        case kRewardHeadFrame102:
            getProfileData()->unlockHeadFrame(type);
            break;
        case kRewardHead7:
        case kRewardHead8:
        case kRewardHead9:
            getProfileData()->unlockHead(7 + type - kRewardHead7);
            break;
        case kRewardMedal:
            getTreasureChallenge()->rewardMedal(n);
            break;
        case kRewardScrewBooster1:
        case kRewardScrewBooster2:
        case kRewardScrewBooster3:
        case kRewardScrewBooster4:
            getScrewPropData(ScrewBoostID(type - kRewardScrewBooster1 + 1))->addNumber(n);
            break;
        default: {
            const BoostID booster = Reward::getPropID(type);
            if (booster == kBoostNone) return kRewardNone;
            if (Reward(type, n).isUnlimited()) {
                getPropData(booster)->rewardUnlimited(n * kMinute);
            } else {
                getPropData(booster)->addNumber(n);
            }
        }
    }
    dataChanged();
    return type;
}

void UserData::addRewards(const Vector<Reward*>& rewards, int multiplier, bool displayTemp) {
    for (Reward* reward : rewards) addReward(reward, multiplier, displayTemp);
}

RewardType UserData::addBonus(Reward* reward, TADiamondBonus source) {
    const RewardType granted = addReward(reward, 1, true);
    if (granted == kRewardJewels) TAManager::diamondChanged(TAEventDiamonds::create(source, reward->getNum()));
    return granted;
}
