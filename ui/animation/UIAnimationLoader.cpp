#include "ui/animation/UIAnimationLoader.h"

#include "engine/platform/Plist.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/ParticleSystem.h"

using namespace engine;

namespace {
struct ParticleFiles {
    const char* definition;
    const char* texture;                            // freed by `unloadPartcile`; null: never freed
};

const std::map<UIAnimationParticle, ParticleFiles> kParticles = {
    {UIAnimationParticle::BuildItemFinish3, {"Build/BuildItemFinishParticle/BuildItemFinishParticle3.plist",
                                             "Build/BuildItemFinishParticle/BuildItemFinishParticle3.png"}},
    {UIAnimationParticle::BuildItemFinish2, {"Build/BuildItemFinishParticle/BuildItemFinishParticle2.plist",
                                             "Build/BuildItemFinishParticle/BuildItemFinishParticle2.png"}},
    {UIAnimationParticle::BuildItemFinish1, {"Build/BuildItemFinishParticle/BuildItemFinishParticle1.plist",
                                             "Build/BuildItemFinishParticle/BuildItemFinishParticle1.png"}},
    {UIAnimationParticle::FlyProgressLight, {"Build/FlyProgressLightParticle/FlyProgressLightParticle.plist",
                                             "Build/FlyProgressLightParticle/FlyProgressLightParticle.png"}},
    {UIAnimationParticle::BuildProgressEnergy1, {"Build/BuildProgressEnergy/BuildProgressEnergy_Lizi1.plist", nullptr}},
    {UIAnimationParticle::BuildProgressEnergy2, {"Build/BuildProgressEnergy/BuildProgressEnergy_Lizi2.plist", nullptr}},
};

const ParticleFiles* findParticle(UIAnimationParticle id) {
    const auto found = kParticles.find(id);
    return found == kParticles.end() ? nullptr : &found->second;
}
}  // namespace

// Never destroyed: the GL may be gone when the process ends.
UIAnimationLoader* UIAnimationLoader::sharedInstance() {
    static auto* shared = new UIAnimationLoader;
    return shared;
}

ParticleSystem* UIAnimationLoader::getPartcile(UIAnimationParticle id) {
    const std::string file = getParticleFile(id);
    if (file.empty()) return nullptr;
    if (!particles.count(id)) {
        const Value::Map definition = Plist::readMap(file);
        if (definition.empty()) return nullptr;
        particles[id] = definition;
    }
    return ParticleSystem::create(particles[id]);
}

std::string UIAnimationLoader::getParticleFile(UIAnimationParticle id) {
    const ParticleFiles* files = findParticle(id);
    return files ? files->definition : "";
}

std::vector<std::string> UIAnimationLoader::getParticleTextureFiles(UIAnimationParticle id) {
    const ParticleFiles* files = findParticle(id);
    return files && files->texture ? std::vector<std::string>{files->texture} : std::vector<std::string>();
}

void UIAnimationLoader::unloadPartcile(UIAnimationParticle id) {
    for (const std::string& file : getParticleTextureFiles(id)) TextureCache::remove(file);
    particles.erase(id);
}

void UIAnimationLoader::playArmature(Armature* armature, const std::string& movement, bool removeWhenDone, bool loop) {
    if (!armature || movement.empty()) return;
    if (removeWhenDone) {
        armature->setMovementCallback([this](Armature* played, Armature::Movement type, const std::string& id) {
            didPlayArmature(played, type, id);
        });
    }
    armature->play(movement, loop);
}

void UIAnimationLoader::didPlayArmature(Armature* armature, Armature::Movement type, const std::string&) {
    if (armature && type == Armature::Movement::Complete) armature->removeFromParent();
}
