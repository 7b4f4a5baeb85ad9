#include "board/candylayer/CandyLayer.h"
#include "board/rules/GameController.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/EffectSprite.h"
#include "engine/base/Random.h"
#include "level/model/data/Booster.h"
#include "level/model/data/GameData.h"
#include "level/model/elements/Candy.h"

using namespace engine;

void CandyLayer::addPlaceEffectTask(PlaceEffectTask* task) {
    if (task) placeEffectTasks.add(task);
}

void CandyLayer::placePlayOnItem(ItemType item, int count) {
    switch (item) {
        case kItemStripes: return addPlaceEffectTask(PlaceEffectTask::create(kPlaceRowsAndCols, count));
        case kItemBomb: return addPlaceEffectTask(PlaceEffectTask::create(kPlaceBombs, count));
        case kItemMissile: return addPlaceEffectTask(PlaceEffectTask::create(kPlaceMissiles, count));
        case kItemSameColor: return addPlaceEffectTask(PlaceEffectTask::create(kPlaceSameColors, count));
    }
}

void CandyLayer::handlePlaceEffectTask() {
    while (!placeEffectTasks.empty() && doPlaceEffectTask(placeEffectTasks.at(0))) placeEffectTasks.removeAt(0);
}

static EffectType getEffect(PlaceEffectTaskType type, int left) {
    switch (type) {
        case kPlaceRows: return kEffectRow;
        case kPlaceCols: return kEffectCol;
        case kPlaceBombs: return kEffectBomb;
        case kPlaceSameColors: return kEffectSameColor;
        case kPlaceMissiles: return kEffectMissile;
        case kPlaceRowsAndCols: return left % 2 == 0 ? kEffectRow : kEffectCol;
    }
    return kEffectNone;
}

Vector<CandySprite*> CandyLayer::getPlainCandies() const {
    Vector<CandySprite*> candies;
    eachCell([&](int row, int col) {
        auto* candy = dynamic_cast<CandySprite*>(getElementSprite(row, col));
        if (candy && candy->isAtRest() && candy->getCandyData()->canPlacedEffect()) candies.add(candy);
    });
    return candies;
}

bool CandyLayer::doPlaceEffectTask(PlaceEffectTask* task) {
    if (!task) return false;
    GameController* rules = GameController::sharedInstance();
    const PlaceEffectTaskType type = task->getPlaceEffectTaskType();
    const int wanted = task->getPlaceCount() * (type == kPlaceRowsAndCols ? 2 : 1);
    int left = wanted - task->getPlacedCount();
    if (getEffect(type, left) == kEffectNone) return true;

    Vector<CandySprite*> candies = getPlainCandies();
    for (; left > 0 && !candies.empty(); --left) {
        const int index = Random::between(0, candies.size() - 1);
        const RefPtr<CandySprite> candy = candies.at(index);
        candies.removeAt(index);
        rules->checkElementCanBeCollected(candy, 0);
        candyToEffectWithAni(candy, getEffect(type, left), 0, kChangeByBooster);
        setIsNeedCheck();                                   // the present hint may include this candy
    }
    task->setPlacedCount(wanted - left);                    // the rest waits for candies
    if (left > 0) return false;
    const BoostID boost = type == kPlaceSameColors ? kBoostRainbowCandy : type == kPlaceBombs ? kBoostSpiralCandy : kBoostNone;
    Booster* booster = task->getFromBooster() ? rules->getCurrentGameData()->getSelecterBooster(boost) : nullptr;
    if (booster) booster->used();
    return true;
}
