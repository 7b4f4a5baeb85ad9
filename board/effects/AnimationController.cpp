#include "board/effects/AnimationController.h"

#include "board/effects/AnimationLayer.h"
#include "board/rules/GameController.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMVec2.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/TileData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GamePageLayer.h"
#include "level/scene/TileSprite.h"
#include "level/scene/TilesLayer.h"

using namespace engine;
using namespace lumaro2d;

AnimationController* AnimationController::sharedInstance() {
    static auto* shared = new AnimationController();
    return shared;
}

void AnimationController::playAnimation(GameAnimation animation, const Vec2& point, ElementSprite* sprite) {
    if (layer) layer->playAnimation(animation, point, sprite);
}

void AnimationController::playAnimationWithRef(Ref* request) {
    const auto* parts = dynamic_cast<LMArray*>(request);
    if (!parts || parts->size() != 2) return;
    const auto* animation = dynamic_cast<LMNumber*>(parts->at(0));
    const auto* point = dynamic_cast<LMVec2*>(parts->at(1));
    if (animation && point) playAnimation(GameAnimation(animation->intValue()), point->getVec2(), nullptr);
}

void AnimationController::playSpineAnimation(GameAnimation animation, const Vec2& point, ElementSprite* sprite) {
    if (layer) layer->playSpineAnimation(animation, point, sprite);
}

void AnimationController::playPortalAnimation(int row, int col) {
    GameLayer* scene = GameController::sharedInstance()->getCurrentGamelayer();
    GamePageLayer* page = layer && scene ? scene->getPlayingPage() : nullptr;
    if (!page) return;
    const auto& tiles = page->getTilesLayer()->getAllTileSprite();
    TileSprite* entrance = tiles.at(GameKey::getKey(row, col));
    if (!entrance) return;
    entrance->playPortalAnimation(true);
    const TileData* exit = entrance->getTileData()->getExitPortalTileData();
    TileSprite* portal = exit ? tiles.at(GameKey::getKey(exit->getRow(), exit->getCol())) : nullptr;
    if (portal) portal->playPortalAnimation(false);
}

void AnimationController::playClearRowColAnimation(bool row, const Vec2& point, int before, int after, float delay) {
    if (layer) layer->playClearRowColAnimation(row, point, before, after, delay);
}

void AnimationController::playSameArrowAnimation(const Vec2& from, const Vec2& to, ElementColor color) {
    if (layer) layer->playSameArrowAni(from, to, color);
}

void AnimationController::playSameActiveAni(const Vec2& point, float delay) {
    if (layer) layer->playSameActiveAni(point, delay);
}

void AnimationController::playJackBoxHitAnimation(Direction direction, const Vec2& point) {
    if (layer) layer->playJackBoxHitAnimation(direction, point);
}

void AnimationController::playMissileAni(RocketSprite* rocket) {
    if (layer) layer->playMissileAni(rocket);
}

void AnimationController::playFireworkAni(RocketSprite* rocket) {
    if (layer) layer->playFireworkAni(rocket);
}

void AnimationController::replayMissileAni(RocketSprite* rocket) {
    if (layer) layer->replayMissileAni(rocket);
}

void AnimationController::playCollectAni(const std::string& frame, const Vec2& point, TargetItemData* item, float delay) {
    if (layer) layer->playCollectAni(frame, point, item, delay);
}

void AnimationController::playCollectJewelAni(const Vec2& point, float delay) {
    if (layer) layer->playCollectJewelAni(point, delay);
}

void AnimationController::playCollectPerfumeAni(PerfumeData* perfume, const Vec2& point, TargetItemData* item,
                                                float delay) {
    if (layer) layer->playCollectPerfumeAni(perfume, point, item, delay);
}

void AnimationController::playCollectBirdAni(const Vec2& point, TargetItemData* item, float delay) {
    if (layer) layer->playCollectBirdAni(point, item, delay);
}

void AnimationController::playElementFromPinataAni(const Vec2& from, ElementSprite* candy, ElementSprite* replaced) {
    if (layer) layer->playElementFromPinataAni(from, candy, replaced);
}

float AnimationController::playLeftStepArrowAnimation(const Vec2& point, float delay) {
    return layer ? layer->playLeftStepArrowAnimation(point, delay) : 0;
}

float AnimationController::playChampagneCollectAni(ChampagneSprite* bottle, ChampagneBoxSprite* box, float delay) {
    return layer ? layer->playChampagneCollectAni(bottle, box, delay) : 0;
}

float AnimationController::playPicnicCollectAni(ElementSprite* piece, PicnicSprite* cloth, float delay) {
    return layer ? layer->playPicnicCollectAni(piece, cloth, delay) : 0;
}

bool AnimationController::playElementFromCrystalAni(CrystalSprite* crystal, CandySprite* candy) {
    if (layer) layer->playElementFromCrystalAni(crystal, candy);
    return layer;
}
