#include "desktop/restless/VideoPromise.h"

#include <cstdlib>
#include <string>
#include <vector>

#include "desktop/fingers/Fingers.h"
#include "engine/base/Clock.h"
#include "engine/text/TextInterface.h"
#include "events/roulette/RouletteBonusCfg.h"
#include "events/roulette/RouletteData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/dialogs/WinAlert.h"
#include "services/analytics/TATypes.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/PropData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "store/jewelstore/JewelStoreCard.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/widgets/NodeUtil.h"

static auto gives(int kind, int count) {
    return [=](const Holdings& before, const Holdings& now) { return now[kind] - before[kind] == count; };
}

// A purchase in the same moment may fill up the rest, so a full record is right as well.
template <class Record>
static auto refills(int kind, int count, Record* (UserData::*getRecord)() const) {
    return [=](const Holdings& before, const Holdings& now) {
        return now[kind] - before[kind] == count || (DataManager::currentUser()->*getRecord)()->isFullReal();
    };
}

static GameData* getLevel() {
    const auto* level = Fingers::find<GameLayer>();
    return level ? level->getGameData() : nullptr;
}

// Reads the number from "x3" on the button.
static int getMultiplier() {
    int multiplier = 0;
    NodeUtil::TraversalNode(Fingers::find<WinAlert>(), [&multiplier](engine::Node* node) {
        const auto* label = dynamic_cast<engine::TextInterface*>(node);
        if (label && label->getString().starts_with("x")) multiplier = std::atoi(label->getString().c_str() + 1);
    });
    return multiplier;
}

static bool multipliesJewels(const Holdings& before, const Holdings& now) {
    const GameData* level = getLevel();
    return level && gives(Holdings::Jewels, level->getJewel() * (getMultiplier() - 1))(before, now);
}

// Whether the level has the three moves that the video gives. The number isn't checked while the dialog of a purchase
// is open that succeeded during the video, since the purchase adds moves, too.
static bool addsMoves(const Holdings&, const Holdings&) {
    const bool hasBought = Fingers::find<SpecialOfferRewardsAlert>() || Fingers::find<PiggyBankOpenAlert>();
    return hasBought || (getLevel() && getLevel()->getMoves() == 3);
}

static bool givesBooster(const Holdings&, const Holdings&) {
    return getLevel() && getLevel()->getEffectFromPreVideo() != kEffectNone;
}

// Unlimited periods can't be counted: it is enough that they run by now.
static bool isPaid(const RewardCounts& prizes, Holdings before, const Holdings& now) {
    UserData* user = DataManager::currentUser();
    for (const auto& [type, count] : prizes) {
        const Reward prize(type, count);
        const int kind = Holdings::getKind(prize);
        if (kind >= 0) before[kind] += count;
        if (type == kRewardUnlimitedLives && !user->getLivesData()->isInUnlimitedReal()) return false;
        const BoostID booster = prize.isUnlimitedPropBooster() ? Reward::getPropID(type) : BoostID(0);
        if (booster && !user->getPropData(booster)->isInUnlimited()) return false;
    }
    for (int kind = 0; kind < Holdings::KindCount; ++kind) {
        if (Holdings::isPaidByRewards(kind) && now[kind] != before[kind]) return false;
    }
    return true;
}

// The wheel pays one of its sectors, and for the fifth spin of a day also the box.
static bool paysWheel(const Holdings& before, const Holdings& now) {
    const RouletteData* wheel = DataManager::currentUser()->getRouletteData();
    if (engine::Clock::now() - wheel->getRouletteBonusTime() >= 1) return false;

    const RouletteBonusCfg* cfg = DataConfig::shareInstance()->getRouletteBonusCfg();
    std::vector<RewardCounts> prizes;
    for (const auto& [sector, rewards] : cfg->getAllRouletteBonusRewards()) {
        if (sector != 1) prizes.push_back(rewards);
        else for (const auto& one : rewards) prizes.push_back({one});
    }
    const bool hasBox = wheel->getFinishedCount() == 0;
    for (const RewardCounts& prize : prizes) {
        if (!hasBox && isPaid(prize, before, now)) return true;
        for (int booster = kRewardPreBooster1; hasBox && booster <= kRewardPreBooster3; ++booster) {
            RewardCounts both = prize;
            for (const auto& [type, count] : cfg->getBigRouletteBonusReward()) {
                both[type == kRewardRandomPreBooster ? RewardType(booster) : type] += count;
            }
            if (isPaid(both, before, now)) return true;
        }
    }
    return false;
}

const VideoPromise* VideoPromise::find() {
    static const VideoPromise kPromises[] = {
        {"BuyLivesAlert", kTAVideoLives, 1, refills(Holdings::Lives, 1, &UserData::getLivesData)},
        {"BuyScrewBatteryAlert", 0, 1, refills(Holdings::Battery, 10, &UserData::getScrewBatteryData)},
        {"JewelStoreAlert", kTAVideoJewelStore, 1, gives(Holdings::Jewels, kRewardCountForVideoJewels)},
        {"VideoRewardAlert", kTAVideoReward, 1, gives(Holdings::Jewels, kRewardCountForVideoJewels)},
        {"WinAlert", kTAVideoLevelCompleted, 1, multipliesJewels},
        {"OutOfMovesAlert", kTAVideoPlayOn, 3, addsMoves},
        {"BeginLevelAlert", kTAVideoPreBooster, 15, givesBooster},
        {"BuyBuildItemAlert", kTAVideoFurniture, 1, gives(Holdings::DeliveredStyles, 1)},
        {"RouletteAlert", kTAVideoRoulette, 15, paysWheel},
    };
    const auto* front = Fingers::find<lumaro2d::LMAlertBase>();
    const std::string dialog = front ? Fingers::getClassName(front) : "";
    for (const VideoPromise& promise : kPromises) {
        if (promise.dialog == dialog) return &promise;
    }
    return nullptr;
}
