#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Value.h"
#include "engine/skeleton/Armature.h"

namespace engine {
class ParticleSystem;
}

// Both are empty: there are no armatures yet.
enum class UIAnimationRes : int {};
enum class UIAnimationID : int {};

enum class UIAnimationParticle : int {
    None = 0,
    BuildItemFinish3 = 1, BuildItemFinish2 = 2, BuildItemFinish1 = 3,       // a piece of furniture is done
    FlyProgressLight = 4, BuildProgressEnergy1 = 5, BuildProgressEnergy2 = 6,
};

// Creates the particle effects of screens and reads each of their files once.
class UIAnimationLoader : public engine::Ref {
public:
    static UIAnimationLoader* sharedInstance();

    engine::ParticleSystem* getPartcile(UIAnimationParticle id);            // a new one; null when its file is missing
    static std::string getParticleFile(UIAnimationParticle id);
    static std::vector<std::string> getParticleTextureFiles(UIAnimationParticle id);
    void unloadPartcile(UIAnimationParticle id);

    bool isLoaded(UIAnimationRes) const { return false; }
    void load(UIAnimationRes) {}
    void unload(UIAnimationRes) {}
    static std::string getArmatureJsonFile(UIAnimationRes) { return ""; }
    static std::vector<std::string> getTextureFiles(UIAnimationRes) { return {}; }
    engine::Armature* getArmature(UIAnimationID) { return nullptr; }
    static UIAnimationRes getAnimationRes(UIAnimationID) { return UIAnimationRes(0); }
    static std::string getArmatureName(UIAnimationID) { return ""; }

    // For armatures that the caller made.
    void playArmature(engine::Armature* armature, const std::string& movement, bool removeWhenDone, bool loop);
    void didPlayArmature(engine::Armature* armature, engine::Armature::Movement type, const std::string& movementID);

private:
    std::map<UIAnimationParticle, engine::Value::Map> particles;
};
