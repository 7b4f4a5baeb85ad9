#include "engine/skeleton/Armature.h"

#include "engine/base/Map.h"
#include "engine/skeleton/ArmatureReader.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/skeleton/SkeletonData.h"

namespace engine {

namespace {
// The armatures of each file, by name. Never destroyed, since textures can't be deleted after the GL context.
std::map<std::string, Map<std::string, SkeletonData*>>& files() {
    static auto& shared = *new std::map<std::string, Map<std::string, SkeletonData*>>;
    return shared;
}
}  // namespace

Armature::Armature() = default;

Armature::~Armature() = default;

void Armature::addFile(const std::string& file) {
    if (files().contains(file)) return;
    for (auto& [name, model] : readArmatures(file)) files()[file].set(name, SkeletonData::create(std::move(model)));
}

void Armature::removeFile(const std::string& file) { files().erase(file); }

Armature* Armature::create(const std::string& name) {
    for (const auto& [file, armatures] : files()) {
        SkeletonData* data = armatures.at(name);
        if (!data) continue;
        auto* armature = new Armature;
        armature->setCascadesOpacity(true);
        armature->setCascadesColor(true);
        armature->figure = SkeletonAnimation::create(data);
        armature->addChild(armature->figure);
        return finishCreate(armature, true);
    }
    return nullptr;
}

void Armature::play(const std::string& movement, bool loop) {
    if (figure->play(movement, loop) < 0) return;
    looping = loop;
    figure->setCompleteListener([this](const std::string& name) {
        report(looping ? Movement::LoopComplete : Movement::Complete, name);
    });
    report(Movement::Start, movement);
}

void Armature::setMovementCallback(std::function<void(Armature*, Movement, const std::string&)> callback) {
    movementCallback = std::move(callback);
}

void Armature::report(Movement movement, const std::string& name) {
    const RefPtr<Armature> kept(this);
    const auto callback = movementCallback;
    if (callback) callback(this, movement, name);
}

}  // namespace engine
