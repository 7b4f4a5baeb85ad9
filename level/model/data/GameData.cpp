#include "level/model/data/GameData.h"

#include <algorithm>
#include <set>

#include "board/rules/BoardTimes.h"
#include "engine/base/Log.h"
#include "framework/resolution/LMResNumber.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/data/Booster.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TargetData.h"
#include "level/model/data/TargetItemData.h"
#include "race/LiveEventData.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAManager.h"
#include "services/config/DataConfig.h"
#include "services/config/PropCfg.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/PayData.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

GameData::GameData()
    : pageMaxSpeed(LMResNumber(1950, 304).floatValue()),
      pageAcc(ConstantRes::getGamePageMoveAcceleration() * kGameSpeedScale) {}
GameData::~GameData() = default;

GameData* GameData::create(LevelData* level, TAEventLevel* event) {
    auto* created = new GameData();
    created->initWithLevelData(level, event);
    return finishCreate(created, true);
}

void GameData::initWithLevelData(LevelData* level, TAEventLevel* levelEvent) {
    event = levelEvent;
    levelData = level;
    status = kGamePlaying;
    LevelCfg* cfg = level ? level->getLevelCfg() : nullptr;
    targetData = TargetData::create(cfg ? cfg->getTargetCfg() : nullptr);
    liveEventData = RefPtr<LiveEventData>::adopt(new LiveEventData());
    if (level) levelID = level->getLevelID();
    if (!cfg) return Log::write("Warning: there is no level %d to play", levelID);

    moves = cfg->getMoves() + level->getExtraMoves();
    for (const auto& [number, page] : cfg->getAllGamePageCfgs()) pages.set(number, GamePageData::create(page));
    numberCheckpoints(cfg->getStartPage());
}

void GameData::numberCheckpoints(int startPage) {
    int count = 0;
    std::set<const GamePageData*> numbered;
    GamePageData* page = getGamePageData(startPage);
    if (!page) Log::write("Warning: level %d has no page %d to start with", levelID, startPage);
    while (page) {
        if (!numbered.insert(page).second) {
            Log::write("Warning: the pages of level %d lead back to page %d", levelID, page->getPage());
            return;
        }
        page->setStartCheckpointIndex(count);
        count += page->getAllCheckpointDic().size();
        page->setEndCheckpointIndex(count - 1);
        page->resetCheckpointIndex();
        page = getGamePageData(page->getNextPage());
    }
}

LiveEventData* GameData::getLiveEventData() {
    if (!liveEventData) liveEventData = RefPtr<LiveEventData>::adopt(new LiveEventData());
    return liveEventData;
}

// Goals

TargetItemData* GameData::getCurrentTargetItem(TargetCollectType type) const {
    TargetItemData* item = targetData ? targetData->getTargetItem(type) : nullptr;
    return item && !item->isFinished(this) ? item : nullptr;
}

std::map<TargetCollectType, int> GameData::getAllUnfinishedTargetItemMap() const {
    std::map<TargetCollectType, int> left;
    if (!targetData) return left;
    for (const auto& [type, item] : targetData->getAllTargetItems()) {
        if (!item->isFinished(this)) left[type] = item->getLeftNum();
    }
    return left;
}

bool GameData::allTargetFinished() const { return !targetData || targetData->isFinished(this); }

bool GameData::isTimeToGoToNext(bool ignoreDollsAndCars) const {
    const GamePageData* page = getCurrentGamePageData();
    const CheckpointData* checkpoint = page ? page->getCurCheckpointData() : nullptr;
    const TargetCfg* condition = checkpoint ? checkpoint->getLeaveConditionCfg() : nullptr;
    if (!condition || !targetData) return false;

    const auto& wanted = condition->getAllTargetItemCfg();
    return !wanted.empty() && std::all_of(wanted.begin(), wanted.end(), [&](const auto& entry) {
        const TargetCollectType type = entry.first;
        if (ignoreDollsAndCars && (type == kTargetDoll || type == kTargetCar)) return true;
        const TargetItemData* item = targetData->getTargetItem(type);
        return item && item->getCurrentCollectedNum() >= entry.second->getCollectTargetNum();
    });
}

// Winning

void GameData::levelWin() {
    if (status == kGameWon) return;                     // the reward is paid only once
    status = kGameWon;
    DataManager::saveTogether([this] {
        getLiveEventData()->levelCompleted(this);
        LivesData* lives = DataManager::currentUser()->getLivesData();
        lives->finishLivesReturn();                     // a win without a move mustn't return the life twice
        if (!isUnlimitedLife) lives->reward(1, true, true);
        if (levelData && levelData->getLevelScene() == kLevelSceneMain) payLevel();
    });
}

void GameData::payLevel() {
    UserData* user = DataManager::currentUser();
    addLevelReward();

    // The counters on the screen keep the old amounts until the coins and jewels have flown to them.
    user->getCoinData()->changeToDisplayTemp();
    user->getJewelData()->changeToDisplayTemp();
    user->getCoinData()->reward(coin, false);
    user->getJewelData()->reward(jewel, false);
    TAManager::diamondChanged(TAEventDiamonds::create(kTABonusLevel, jewel));

    for (const auto& [id, prop] : DataConfig::shareInstance()->getAllPropCfgs()) {
        if (prop->getUnlockLevel() == levelID) user->getPropData(id)->unlock();
    }
    user->setUnlockLevel(levelID + 1);
    user->getPayData()->checkActiveOffer(this);
}

void GameData::addLevelReward() {
    const LevelCfg* cfg = levelData->getLevelCfg();
    switch (cfg ? cfg->getLevelDifficulty() : LevelDifficulty(0)) {
        case kLevelNormal:
            coin += kNormalLevelRewardCoin;
            jewel += kNormalLevelRewardJewel;
            break;
        case kLevelHard:
            coin += kHardLevelRewardCoin;
            jewel += kHardLevelRewardJewel;
            break;
        case kLevelHell:
            coin += kHellLevelRewardCoin;
            jewel += kHellLevelRewardJewel;
            break;
    }
}

// Boosters

void GameData::selectBooster(Booster* booster) {
    if (!booster) return;
    if (booster->getProp() && booster->getProp()->getBoostID() == kBoostDoubleButterfly) {
        booster->used();
        setDoubleMissile(true);
    }
    boosters.add(booster);
}

Booster* GameData::getSelecterBooster(BoostID id) const {
    const auto found = std::find_if(boosters.begin(), boosters.end(), [id](Booster* booster) {
        return booster->getProp() && booster->getProp()->getBoostID() == id;
    });
    return found == boosters.end() ? nullptr : *found;
}
