#pragma once

#include <string>

#include "board/resources/GameAnimationLoader.h"
#include "engine/base/RefPtr.h"
#include "engine/skeleton/Armature.h"
#include "engine/skeleton/SkeletonAnimation.h"

class LevelCfg;

// Creates the board's animations. Before a level starts, it loads the files of common effects and of some obstacles.
// All others are loaded when they are first needed.
class GameAnimationCache : public engine::Ref {
public:
    static GameAnimationCache* sharedInstance();

    void loadResources(LevelCfg* level);            // does nothing for the same level again
    void unloadResources();                         // animations on screen keep their data

    // Create a new animation. Null when its files are missing; callers then go on without it.
    engine::SkeletonAnimation* createSpineAnimationWithType(GameAnimation animation);
    engine::Armature* createArmature(GameAnimation animation);          // only for `kAnimationWind`

    void playAnimation(GameAnimation animation, engine::Armature* armature, bool removeWhenDone, int color);
    static void didPlayAnimation(engine::Armature* armature, engine::Armature::Movement event, const std::string& name);

    void saveParticleData(const std::string& path) { loader->saveParticleData(path); }
    const engine::Value::Map& getCachedParticleData(const std::string& path) { return loader->getCachedParticleData(path); }

private:
    GameAnimationCache();

    engine::RefPtr<LevelCfg> level;                 // the one whose resources are loaded, or null
    engine::RefPtr<GameAnimationLoader> loader;
};
