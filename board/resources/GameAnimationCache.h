#pragma once

#include <string>

#include "board/resources/GameAnimationLoader.h"
#include "engine/base/RefPtr.h"
#include "engine/skeleton/Armature.h"
#include "engine/skeleton/SkeletonAnimation.h"

class LevelCfg;

// Gives the board its animated figures, and loads those that a level will need before it starts.
class GameAnimationCache : public engine::Ref {
public:
    static GameAnimationCache* sharedInstance();

    void loadResources(LevelCfg* level);            // does nothing for the same level again
    void unloadResources();                         // what is on screen stays whole

    // Create a new figure. Null when its files are missing; callers then go on without it.
    engine::SkeletonAnimation* createSpineAnimationWithType(GameAnimation animation);
    engine::Armature* createArmature(GameAnimation animation);          // only the wind is one

    void playAnimation(GameAnimation animation, engine::Armature* armature, bool removeWhenDone, int color);
    static void didPlayAnimation(engine::Armature* armature, engine::Armature::Movement event, const std::string& name);

    void saveParticleData(const std::string& path) { loader->saveParticleData(path); }
    const engine::Value::Map& getCachedParticleData(const std::string& path) { return loader->getCachedParticleData(path); }

private:
    GameAnimationCache();

    engine::RefPtr<LevelCfg> level;                 // the last one whose resources were loaded
    engine::RefPtr<GameAnimationLoader> loader;
};
