#include "board/rules/MissileController.h"

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/effects/AnimationLayer.h"
#include "board/elements/FireworkSprite.h"
#include "board/rules/GameController.h"
#include "board/sprites/EffectSprite.h"
#include "board/sprites/RocketSprite.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/data/GameData.h"
#include "level/model/data/MissileMission.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/Firework.h"
#include "level/scene/GameLayer.h"
#include "services/sound/SoundManager.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;

MissileController::MissileController() = default;

MissileController::~MissileController() = default;

MissileController* MissileController::sharedInstance() {
    static auto* shared = new MissileController();
    return shared;
}

void MissileController::setCurrentGameData(GameData* value) { gameData = value; }

static void countAimed(const MissileMission* mission, int change) {
    if (TileData* tile = mission->getTargetTileData()) tile->setTargetedMissile(tile->getTargetedMissile() + change);
    if (ElementData* piece = mission->getTargetElementData()) piece->setTargetedMissile(piece->getTargetedMissile() + change);
}

Vec2 MissileController::getMarkerPosition(const MissileMission* mission) const {
    const ElementData* piece = mission->getTargetElementData();
    const TileData* tile = mission->getTargetTileData();
    const CandyLayer* board = gameLayer->getPlayingCandyLayer();
    const AnimationLayer* effects = AnimationController::sharedInstance()->getCurrentAnimationLayer();
    if (!board || !effects || (!piece && !tile)) return {};
    const Vec2 place = piece ? board->getTilePos(piece->getRow(), piece->getCol()) : board->getTilePos(tile->getRow(), tile->getCol());
    return effects->toLocal(board->toWorld(place));
}

// The rockets of one missile start one after another. But each is counted at its target at once, so that the next one
// chooses another target.
RocketSprite* MissileController::launch(int index, RocketSprite* rocket, int row, int col, bool watered) {
    rocket->setFromRow(row);
    rocket->setFromCol(col);
    rocket->setIsWatered(watered);
    rocket->hitCallback = [this](RocketSprite* hit) { missileHitted(hit); };
    countAimed(rocket->getMissileMission(), 1);
    if (CandyLayer* board = gameLayer->getPlayingCandyLayer()) board->rocketBeginFly(rocket);

    const auto start = [kept = RefPtr<RocketSprite>(rocket)] {
        SoundManager::playEffect(kSoundSingleFly);
        if (kept->getRocketType() == kRocketFirework) AnimationController::sharedInstance()->playFireworkAni(kept);
        else AnimationController::sharedInstance()->playMissileAni(kept);
    };
    AnimationLayer* effects = AnimationController::sharedInstance()->getCurrentAnimationLayer();
    if (index == 0 || !effects) start();
    else effects->run(Sequence::create({Delay::create(0.1f * static_cast<float>(index)), Call::create(start)}));
    if (SkeletonAnimation* marker = effects ? rocket->getLockedAni() : nullptr) {
        marker->setPosition(getMarkerPosition(rocket->getMissileMission()));
        effects->addChild(marker);
    }
    return rocket;
}

void MissileController::clearMissile(EffectSprite* missile, EffectType effect) {
    if (!gameData || !gameLayer || !missile) return;
    GameController* rules = GameController::sharedInstance();
    const bool isDouble = rules->isDoubleMissile();
    const int count = effect == kEffectMissile ? (isDouble ? 5 : 3) : (isDouble ? 2 : 1);
    const int row = missile->getRow(), col = missile->getCol();
    for (int i = 0; i < count; ++i) {
        const bool watered = missile->getElementData()->getCanSpreadWater() || rules->isWatered(row, col);
        MissileMission* mission = searchTargetForMissile(effect, watered);
        if (!mission) return;
        RocketSprite* rocket = RocketSprite::create(kRocketMissile, mission);
        rocket->setEffectType(i == 0 ? effect : kEffectNone);
        launch(i, rocket, row, col, watered);
    }
}

void MissileController::clearFirework(FireworkSprite* firework) {
    if (!gameData || !gameLayer || !firework) return;
    const int row = firework->getRow(), col = firework->getCol();
    for (int i = 0; i < firework->getFireworkData()->getFireworkCount(); ++i) {
        const bool watered = firework->getElementData()->getCanSpreadWater() || GameController::sharedInstance()->isWatered(row, col);
        MissileMission* mission = searchTargetForMissile(kEffectNone, watered);
        if (!mission) return;
        mission->setNeedRefresh(false);
        launch(i, RocketSprite::create(kRocketFirework, mission), row, col, watered);
    }
}

void MissileController::missileHitted(RocketSprite* rocket) {
    if (!gameData || !gameLayer || !rocket) return;
    if (CandyLayer* board = gameLayer->getPlayingCandyLayer()) board->doMissileClear(rocket);
    const GameAnimation effect = rocket->getRocketType() == kRocketFirework ? kAnimationFireworkExplode : kAnimationMissile;
    AnimationController::sharedInstance()->playSpineAnimation(effect, NodeUtil::getWorldMiddle(rocket), nullptr);
    countAimed(rocket->getMissileMission(), -1);
    if (SkeletonAnimation* marker = rocket->getLockedAni()) marker->removeFromParent();
}

void MissileController::retargetMissile(RocketSprite* rocket) {
    if (!gameData || !gameLayer || !rocket) return;
    MissileMission* mission = searchTargetForMissile(rocket->getEffectType(), rocket->getIsWatered());
    const ElementData* next = mission ? mission->getTargetElementData() : nullptr;
    const bool isTaken = next && !next->getIsCovered() && next->getCanTargetMissile() < 1;
    if (!mission || isTaken) {                              // no free target, so the rocket keeps the old one
        MissileMission* old = rocket->getMissileMission();
        old->setNeedRefresh(false);
        if (ElementData* piece = old->getTargetElementData()) piece->setTargetedMissile(piece->getTargetedMissile() + 1);
        return;
    }
    rocket->setMissileMission(mission);
    countAimed(mission, 1);
    AnimationController::sharedInstance()->replayMissileAni(rocket);
    if (SkeletonAnimation* marker = rocket->getLockedAni()) marker->setPosition(getMarkerPosition(mission));
}
