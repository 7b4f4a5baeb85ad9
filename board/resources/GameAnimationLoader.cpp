#include "board/resources/GameAnimationLoader.h"

#include <iterator>

#include "engine/platform/Plist.h"
#include "engine/render/TextureCache.h"
#include "engine/skeleton/Armature.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelCfg.h"

using namespace engine;

// The file of each `GameAnimation`, beginning with number 1.
static constexpr const char* kFiles[] = {
    "ElementClearEffect", "ClearLineEffect", "ClearLineEffect", "ClearLineEffect", "CreateSpecialEffect",
    "BombEffect", "BombEffect", "ClearLockEffect", "WaterSpreadEffect", "WaterSpreadEffect",
    "CarpetEffect", "FlowerClearEffect", "PerfumeCollectAni", "RingBoxAni", "ElementSwapEffect",
    "ElementSwapEffect", "PortalAni", "LuggageClearEffect", "", "CarAni",
    "CarAni", "CarAni", "HammerEffect", "CrossHammerEffect", "SameColorAni",
    "SameColorLineAni", "SameColorLightAni", "PreBoosterAni", "PropReadyEffect", "LevelCompleteAni",
    "MissileEffect", "MissileEffect", "MissileEffect", "MissileEffect", "MissileEffect",
    "", "WrapperClearEffect", "WasherAni", "StatueAni", "PhonographClearEffect",
    "GloveEffect", "ChampagneAni", "ChampagneBoxAni", "BombMixAni", "BombMixAni",
    "BombMixAni", "BombMixAni", "LipstickBoxAni", "LipstickBoxAni", "LipstickBoxAni",
    "FronzenAni", "LightAni", "LightAni", "CurtainAni", "WasherAni",
    "PinataAni", "ClearableBoardAni", "ScarfAni", "FireworkAni", "FireworkAni",
    "FireworkAni", "TyreAni", "FridgeAni", "FridgeAni", "BowAni",
    "JackBoxAni", "PaintAni", "NestleAni", "", "GasAni",
};
static_assert(std::size(kFiles) == kAnimationGasCan);

GameAnimationLoader* GameAnimationLoader::create() { return finishCreate(new GameAnimationLoader, true); }

std::string GameAnimationLoader::getSkeletonAnimationFile(GameAnimation animation) {
    if (animation < 1 || animation > kAnimationGasCan) return "";
    const std::string name = kFiles[animation - 1];
    return name.empty() ? "" : "GameLayer/GameAnimations/" + name + "/" + name;
}

void GameAnimationLoader::preloadSpineAnimation(GameAnimation animation) { getSkeletonData(animation); }

SkeletonData* GameAnimationLoader::getSkeletonData(GameAnimation animation) {
    const std::string file = getSkeletonAnimationFile(animation);
    if (file.empty()) return nullptr;
    if (!skeletons.contains(file)) skeletons.set(file, SkeletonData::create(file + ".atlas", file + ".json", px(1)));
    return skeletons.at(file);
}

void GameAnimationLoader::unloadSpineAnimationFileInfo(GameAnimation animation) {
    skeletons.remove(getSkeletonAnimationFile(animation));
}

// Armatures

std::string GameAnimationLoader::getArmatureJsonFile(GameAnimationResource resource) {
    if (resource != GameAnimationResource::Wind) return "";
    return "GameLayer/GameAnimations/Effect_TileGravity/Effect_TileGravity.ExportJson";
}

std::vector<std::string> GameAnimationLoader::getTextureFiles(GameAnimationResource resource) {
    if (resource != GameAnimationResource::Wind) return {};
    return {"GameLayer/GameAnimations/Effect_TileGravity/Effect_TileGravity0.pvr.ccz"};
}

bool GameAnimationLoader::shouldLoadResource(LevelCfg* level, GameAnimationResource resource) {
    return level && (resource != GameAnimationResource::Wind || level->getContainsWindTile());
}

void GameAnimationLoader::loadResource(GameAnimationResource resource) {
    const std::string file = getArmatureJsonFile(resource);
    if (file.empty() || isLoadedResource(resource)) return;
    Armature::addFile(file);
    resources[resource] = true;
}

void GameAnimationLoader::unloadResource(GameAnimationResource resource) {
    Armature::removeFile(getArmatureJsonFile(resource));
    for (const std::string& file : getTextureFiles(resource)) TextureCache::remove(file);
    resources.erase(resource);
}

void GameAnimationLoader::unloadAllLoadedResources() {
    while (!resources.empty()) unloadResource(resources.begin()->first);
    skeletons.clear();
}

// Particles

void GameAnimationLoader::saveParticleData(const std::string& path) { getCachedParticleData(path); }

const Value::Map& GameAnimationLoader::getCachedParticleData(const std::string& path) {
    const auto found = particles.find(path);
    return found != particles.end() ? found->second : particles[path] = Plist::readMap(path);
}
