#include "board/resources/GameAnimationCache.h"

#include <utility>

#include "level/model/config/LevelCfg.h"

using namespace engine;

static constexpr const char* kWind = "Effect_TileGravity";          // name of the armature and of its only movement

GameAnimationCache::GameAnimationCache() : loader(GameAnimationLoader::create()) {}

GameAnimationCache* GameAnimationCache::sharedInstance() {
    static auto* shared = new GameAnimationCache();
    return shared;
}

void GameAnimationCache::loadResources(LevelCfg* next) {
    if (!next || next == level) return;
    level = next;
    for (const GameAnimation animation :
         {kAnimationCandyClear, kAnimationCreateSpecial, kAnimationLine, kAnimationBomb, kAnimationMissile,
          kAnimationSwapColumn, kAnimationPropReady, kAnimationLevelComplete, kAnimationSameColor,
          kAnimationSameColorLine, kAnimationSameColorLight, kAnimationBombLine}) {
        loader->preloadSpineAnimation(animation);
    }
    for (const auto& [needed, animation] :
         {std::pair{level->getContainsWater(), kAnimationWater}, {level->getContainsWater(), kAnimationCarpet},
          {level->getContainsPortal(), kAnimationPortal}, {level->getContainsPhonograph(), kAnimationPhonograph},
          {level->getContainsCar(), kAnimationCar}, {level->getContainsLock(), kAnimationLock},
          {level->getContainsFlower(), kAnimationFlowerClear}, {level->getContainsFlower(), kAnimationPerfumeCollect},
          {level->getContainsLuggage(), kAnimationLuggageClear}, {level->getContainsRingBox(), kAnimationRingBox},
          {level->getContainsRingBox(), kAnimationFrozen}, {level->getContainsChampagne(), kAnimationChampagneBox},
          {level->getContainsChampagne(), kAnimationChampagne}, {level->getContainsLipstickBox(), kAnimationLipstickClear},
          {level->getContainsTie(), kAnimationTie}}) {
        if (needed) loader->preloadSpineAnimation(animation);
    }
    if (GameAnimationLoader::shouldLoadResource(level, GameAnimationResource::Wind)) {
        loader->loadResource(GameAnimationResource::Wind);
    }
}

void GameAnimationCache::unloadResources() {
    level = nullptr;
    loader->unloadAllLoadedResources();
}

SkeletonAnimation* GameAnimationCache::createSpineAnimationWithType(GameAnimation animation) {
    SkeletonData* data = loader->getSkeletonData(animation);
    return data ? SkeletonAnimation::create(data) : nullptr;
}

Armature* GameAnimationCache::createArmature(GameAnimation animation) {
    if (animation != kAnimationWind) return nullptr;
    loader->loadResource(GameAnimationResource::Wind);
    return Armature::create(kWind);
}

void GameAnimationCache::playAnimation(GameAnimation animation, Armature* armature, bool removeWhenDone, int) {
    if (!armature) return;
    if (removeWhenDone) armature->setMovementCallback(didPlayAnimation);
    if (animation == kAnimationWind) armature->play(kWind, false);
}

void GameAnimationCache::didPlayAnimation(Armature* armature, Armature::Movement event, const std::string&) {
    if (event == Armature::Movement::Complete) armature->removeFromParent();
}
