#pragma once

#include <map>
#include <string>
#include <vector>

#include "board/effects/GameAnimation.h"
#include "engine/base/Map.h"
#include "engine/base/Value.h"
#include "engine/skeleton/SkeletonData.h"

class LevelCfg;

// Animations in the older armature format.
enum class GameAnimationResource : int {
    Wind = 0,
};

// Keeps the loaded files of the board's animations. Animations on screen retain their own data, so the files can be
// unloaded at any moment.
class GameAnimationLoader : public engine::Ref {
public:
    static GameAnimationLoader* create();

    static std::string getSkeletonAnimationFile(GameAnimation animation);   // without extension; empty for none
    void preloadSpineAnimation(GameAnimation animation);
    engine::SkeletonData* getSkeletonData(GameAnimation animation);         // null when the files are missing
    void unloadSpineAnimationFileInfo(GameAnimation animation);             // and all animations with the same files

    static std::string getArmatureJsonFile(GameAnimationResource resource);
    static std::vector<std::string> getTextureFiles(GameAnimationResource resource);
    static bool shouldLoadResource(LevelCfg* level, GameAnimationResource resource);
    bool isLoadedResource(GameAnimationResource resource) const { return resources.count(resource) > 0; }
    void loadResource(GameAnimationResource resource);
    void unloadResource(GameAnimationResource resource);

    void unloadAllLoadedResources();

    void saveParticleData(const std::string& path);
    const engine::Value::Map& getCachedParticleData(const std::string& path);

private:
    engine::Map<std::string, engine::SkeletonData*> skeletons;              // by file; null for one that can't be read
    std::map<GameAnimationResource, bool> resources;
    std::map<std::string, engine::Value::Map> particles;
};
