#include "desktop/restless/VideoPromise.h"

#include <cstdlib>
#include <string>

#include "desktop/fingers/Fingers.h"
#include "engine/base/Clock.h"
#include "engine/text/TextInterface.h"
#include "events/roulette/RouletteData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/dialogs/WinAlert.h"
#include "services/analytics/TATypes.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/jewelstore/JewelStoreCard.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/widgets/NodeUtil.h"

static auto gives(int kind, int count) {
    return [=](const Holdings& before, const Holdings& now) { return now[kind] - before[kind] == count; };
}

static GameData* getLevel() {
    const auto* level = Fingers::find<GameLayer>();
    return level ? level->getGameData() : nullptr;
}

// "x3" on the button.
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

static bool addsMoves(const Holdings&, const Holdings&) { return getLevel() && getLevel()->getMoves() == 3; }

static bool givesBooster(const Holdings&, const Holdings&) {
    return getLevel() && getLevel()->getEffectFromPreVideo() != kEffectNone;
}

static bool turnsWheel(const Holdings&, const Holdings&) {
    const double last = DataManager::currentUser()->getRouletteData()->getRouletteBonusTime();
    return engine::Clock::now() - last < 1;
}

const VideoPromise* VideoPromise::find() {
    static const VideoPromise kPromises[] = {
        {"BuyLivesAlert", kTAVideoLives, 1, gives(Holdings::Lives, 1)},
        {"BuyScrewBatteryAlert", 0, 1, gives(Holdings::Battery, 10)},
        {"JewelStoreAlert", kTAVideoJewelStore, 1, gives(Holdings::Jewels, kRewardCountForVideoJewels)},
        {"VideoRewardAlert", kTAVideoReward, 1, gives(Holdings::Jewels, kRewardCountForVideoJewels)},
        {"WinAlert", kTAVideoLevelCompleted, 1, multipliesJewels},
        {"OutOfMovesAlert", kTAVideoPlayOn, 3, addsMoves},
        {"BeginLevelAlert", kTAVideoPreBooster, 15, givesBooster},
        {"RouletteAlert", kTAVideoRoulette, 15, turnsWheel},
    };
    const auto* front = Fingers::find<lumaro2d::LMAlertBase>();
    const std::string dialog = front ? Fingers::getClassName(front) : "";
    for (const VideoPromise& promise : kPromises) {
        if (promise.dialog == dialog) return &promise;
    }
    return nullptr;
}
