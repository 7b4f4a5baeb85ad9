#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/ContainerSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/RocketSprite.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/MissileMission.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/ClearableElementData.h"
#include "services/sound/SoundManager.h"

using namespace engine;

void CandyLayer::clearMissileAroundElements(int row, int col, ClearableElementData* source, int missiles) {
    const Cell origin{row, col};
    if (!inArea(origin)) return;
    const float delay = (missiles > 1 ? 0.15f : 0.31f) / kGameSpeedScale;
    Hit hit{kClearRow, source, origin};
    hit.spreadsWater = willSpreadWater(origin, source, true, false);
    hit.pausesOnlyClose = true;
    for (int down = -1; down <= 1; ++down) {
        for (int right = -1; right <= 1; ++right) {
            const Cell cell{row + down, col + right};
            const bool isCorner = down != 0 && right != 0;
            if (cell == origin || (isCorner && missiles < 2) || !inArea(cell)) continue;
            hit.cause = down == 0 ? kClearRow : kClearCol;
            hitCell(cell, delay, hit);
        }
    }
    if (missiles > 1) SoundManager::playEffect(kSoundArea);
    AnimationController::sharedInstance()->playSpineAnimation(missiles > 1 ? kAnimationMissileExplode : kAnimationMissileClear,
                                                              getWorldPos(row, col), nullptr);
}

void CandyLayer::rocketBeginFly(RocketSprite* rocket) { flyingRockets.add(rocket); }

void CandyLayer::doMissileClear(RocketSprite* rocket) {
    const RefPtr<RocketSprite> kept(rocket);
    flyingRockets.remove(rocket);
    setIsNeedCheck();
    const MissileMission* mission = rocket->getMissileMission();
    const ElementData* target = mission ? mission->getTargetElementData() : nullptr;
    const TileData* tile = mission ? mission->getTargetTileData() : nullptr;
    if (!target && !tile) return;
    const int row = target ? target->getRow() : tile->getRow(), col = target ? target->getCol() : tile->getCol();
    GameController* rules = GameController::sharedInstance();
    rules->triggerClear(row, col, 0, kClearHammer, row, col);
    if (rocket->getIsWatered() && !checkIfStopWaterSpreading(row, col)) rules->addWaterDirectly(row, col, 0);
    if (!checkIfStopFlowerClear(row, col)) rules->clearFlower(row, col, 0);

    ClearableSprite* piece = getClearable({row, col});
    setSameEffectCanClear(piece);
    if (piece && piece->getElementData()->getCanClear()) {
        ClearableElementData* data = piece->getClearableElementData();
        if (piece->isAtRest()) {
            data->setClearDelay(0);
            data->setClearByElementData(nullptr);
            data->setClearCause(kClearMissile);
            piece->clear();
            if (data->getElementType() == kElementCandy) callAfter(0, [] { SoundManager::playEffect(kSoundMatch1); });
        } else if (auto* container = dynamic_cast<ContainerSprite*>(piece)) {
            container->additionalClear(0, kElementColorNone);
        } else {
            piece->additionalClear(0);
        }
    }
    doEffectWhenMissileReached(row, col, rocket->getEffectType(), rocket->getIsWatered());
}

void CandyLayer::doEffectWhenMissileReached(int row, int col, EffectType effect, bool watered) {
    GameController* rules = GameController::sharedInstance();
    if (effect == kEffectRow || effect == kEffectCol) {
        SoundManager::playEffect(kSoundRowCol);
        rules->shakeTheTiles(1, 0);
        clearLine(effect == kEffectRow, {row, col}, 0, nullptr, false, watered);
    } else if (effect == kEffectBomb) {
        SoundManager::playEffect(kSoundArea);
        AnimationController::sharedInstance()->playSpineAnimation(kAnimationBomb, getWorldPos(row, col), nullptr);
        rules->shakeTheTiles(2, 0.25f);
        clearNxNElements(row, col, kBoomBomb, 0, nullptr, false, watered);
    }
}
