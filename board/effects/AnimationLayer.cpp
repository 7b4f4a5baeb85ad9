#include "board/effects/AnimationLayer.h"

#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/elements/BowSprite.h"
#include "board/elements/FridgeSprite.h"
#include "board/elements/LuggageSprite.h"
#include "board/resources/GameAnimationCache.h"
#include "engine/actions/Actions.h"
#include "level/model/data/GameData.h"
#include "level/model/elements/Board.h"
#include "level/model/elements/Firework.h"
#include "level/model/elements/Flower.h"
#include "level/model/elements/Perfume.h"
#include "level/model/elements/Pinata.h"
#include "level/model/elements/PinataCandy.h"
#include "level/model/elements/Tyre.h"
#include "level/scene/GameLayer.h"

using namespace engine;

AnimationLayer* AnimationLayer::create(GameData* data) { return createRef<AnimationLayer>(data); }

AnimationLayer::~AnimationLayer() = default;

bool AnimationLayer::init(GameData* data) {
    gameData = data;
    return Layer::init();
}

GameLayer* AnimationLayer::getScene() const { return dynamic_cast<GameLayer*>(getParent()); }

CandyLayer* AnimationLayer::getPlayingCandyLayer() const {
    const GameLayer* scene = getScene();
    return scene ? scene->getPlayingCandyLayer() : nullptr;
}

SkeletonAnimation* AnimationLayer::addFigure(GameAnimation animation, const Vec2& place, int z) {
    SkeletonAnimation* figure = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(animation);
    if (!figure) return nullptr;
    figure->setPosition(place);
    addChild(figure, z);
    return figure;
}

namespace {
// How an effect is played. An empty `clip` means that nothing is shown.
struct ClipSettings {
    std::string clip;
    std::string skin{};
    float scale = 1;
    float rotation = 0;
};

std::string number(int value) { return std::to_string(value); }

template <class Data>
const Data* getData(const ElementSprite* sprite) {
    return sprite ? dynamic_cast<const Data*>(sprite->getElementData()) : nullptr;
}

ClipSettings getPerfumeClipSettings(const PerfumeData& perfume) {
    constexpr const char* kShapes[] = {"", "Square", "Rectangle"};
    constexpr const char* kTurns[] = {"1", "4", "3", "2"};
    const int aspect = perfume.getAspect(), turn = perfume.getRotate();
    const std::string shape = aspect >= 0 && aspect <= 2 ? kShapes[aspect] : "";
    return {shape + (turn >= 0 && turn <= 3 ? kTurns[turn] : ""), "", static_cast<float>(perfume.getMultiples()) / 3};
}

ClipSettings getClipSettings(GameAnimation animation, const ElementSprite* sprite) {
    const ElementData* data = sprite ? sprite->getElementData() : nullptr;
    const bool goes = data && data->getElementStatus() == kElementStatusClearing;
    const std::string color = data ? ElementData::getColorName(data->getElementColor()) : "";
    switch (animation) {
        case kAnimationCandyClear: return {"animation", color};
        case kAnimationCrossClear: return {"CrossExplode"};
        case kAnimationLineHit: return {"Hit"};
        case kAnimationCreateSpecial: return {"animation"};
        case kAnimationBomb: return {"Clear"};
        case kAnimationBigBomb: return {"Clear", "", 1.3f};
        case kAnimationLock: return data ? ClipSettings{"Clear" + number(2 - data->getLockLevel())} : ClipSettings{};
        case kAnimationWater: return {"Spread"};
        case kAnimationDuckClear: return {"Clear"};
        case kAnimationFlowerClear:
            if (const auto* flower = getData<FlowerData>(sprite)) {
                const bool stays = data->getElementStatus() == kElementStatusHit;
                return {"Break" + number(stays ? 3 - flower->getFlowerLevel() : 3)};
            }
            return {};
        case kAnimationPerfumeCollect:
            if (const auto* perfume = getData<PerfumeData>(sprite)) return getPerfumeClipSettings(*perfume);
            return {};
        case kAnimationRingBox: return {"Clear1Ring"};
        case kAnimationSwapColumn: return {"animation"};
        case kAnimationSwapRow: return {"animation", "", 1, 90};
        case kAnimationLuggageClear:
            if (const auto* luggage = dynamic_cast<const LuggageSprite*>(sprite)) {
                return {"Clear" + number(6 - luggage->getClearAniLevel())};
            }
            return {};
        case kAnimationGarageClear: return {"Dis", "", 0.45f};
        case kAnimationBigGarageClear: return {"Dis"};
        case kAnimationHammer: return {"HammerEffect"};
        case kAnimationCrossHammer: return {"CrossHammerEffect"};
        case kAnimationPreBooster: return {"Place"};
        case kAnimationMissile: return {"Launch"};
        case kAnimationMissileClear: return {"Clear"};
        case kAnimationMissileExplode: return {"Explode"};
        case kAnimationDoubleMissile: return {"DoubleMissileAni"};
        case kAnimationStatue: return {"Clear1"};
        case kAnimationChampagneBox: return {"Break"};
        case kAnimationBombLine: return {"BombLine"};
        case kAnimationBombBomb: return {"BombBomb"};
        case kAnimationSameSame: return {"SameSame"};
        case kAnimationSameWave: return {"SameWave"};
        case kAnimationLipstickClear: return {"Clear1"};
        case kAnimationLipstickHit: return {"Clear2"};
        case kAnimationLipstickDrop: return {"Drop"};
        case kAnimationTie: return {"Clear3"};
        case kAnimationTieLine: return {"LineClear"};
        case kAnimationCurtain: return {"Clear"};
        case kAnimationPinata:
            if (getData<PinataCandyData>(sprite)) return {"CandyClear"};
            if (const auto* pinata = getData<PinataData>(sprite)) {
                return {"fragment" + number(goes ? 1 : pinata->getPinataLevel() + 1)};
            }
            return {};
        case kAnimationBoard:
            if (const auto* board = getData<BoardData>(sprite)) {
                const std::string side = board->getIsBot() ? "Horizontal_Clear" : "Vertical_Clear";
                return {side + number(goes ? 1 : board->getBoardLevel() + 1)};
            }
            return {};
        case kAnimationLouvers: return {"Clear"};
        case kAnimationFirework:
            if (const auto* firework = getData<FireworkData>(sprite)) {
                return {"ClearParticle" + number(firework->getFireworkLevel() + 1)};
            }
            return {};
        case kAnimationFireworkExplode: return {"Explode"};
        case kAnimationFireworkLight: return {"Light", color};
        case kAnimationTyre:
            if (const auto* tyre = getData<TyreData>(sprite)) return {"Fall" + number(goes ? 1 : tyre->getTyreLevel() + 1)};
            return {};
        case kAnimationFridge: return {"Clear"};
        case kAnimationFridgeBottle:
            if (const auto* fridge = dynamic_cast<const FridgeSprite*>(sprite)) {
                return {"ClearBottle", fridge->getWillClearCokeColor()};
            }
            return {};
        case kAnimationBow:
            if (const auto* bow = dynamic_cast<const BowSprite*>(sprite)) {
                return {"BreakLv" + number(bow->getplayCompleteClear() ? bow->getPlayCompleteClearAniLevel() : 1)};
            }
            return {};
        case kAnimationJackBox: return {"ClearCover"};
        case kAnimationPaint: return data ? ClipSettings{"Clear1", number(data->getElementColor())} : ClipSettings{};
        case kAnimationNestle: return {"Clear1"};
        case kAnimationGasCan: return {"Bomb"};
        default: return {};
    }
}

int getZ(GameAnimation animation) {
    return animation == kAnimationFireworkLight ? 3 : animation == kAnimationCrossHammer ? 4 : 2;
}
}  // namespace

SkeletonAnimation* AnimationLayer::playSpineAnimation(GameAnimation animation, const Vec2& point, ElementSprite* sprite) {
    const ClipSettings settings = getClipSettings(animation, sprite);
    if (settings.clip.empty()) return nullptr;
    SkeletonAnimation* figure = addFigure(animation, toLocal(point), getZ(animation));
    if (!figure) return nullptr;
    figure->setScale(settings.scale);
    figure->setRotation(settings.rotation);
    figure->setSkin(settings.skin);
    figure->setCompleteListener([figure](const std::string&) { figure->removeFromParent(); });
    if (figure->play(settings.clip, false) >= 0) return figure;
    figure->removeFromParent();
    return nullptr;
}

Armature* AnimationLayer::playAnimation(GameAnimation animation, const Vec2& point, ElementSprite* sprite) {
    GameAnimationCache* cache = GameAnimationCache::sharedInstance();
    Armature* armature = cache->createArmature(animation);
    if (!armature) return nullptr;
    armature->setPosition(toLocal(point));
    addChild(armature, 2);
    cache->playAnimation(animation, armature, true, sprite ? sprite->getElementData()->getElementColor() : 1);
    return armature;
}
