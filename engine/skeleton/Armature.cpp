#include "engine/skeleton/Armature.h"

namespace engine {

void Armature::addFile(const std::string&) {}

void Armature::removeFile(const std::string&) {}

Armature* Armature::create(const std::string&) { return nullptr; }

void Armature::play(const std::string&, bool) {}

void Armature::setMovementCallback(std::function<void(Armature*, Movement, const std::string&)>) {}

}  // namespace engine
