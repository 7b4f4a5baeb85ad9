#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

namespace engine {

// A figure of moving parts from an armature editor's file, played movement by movement.
class Armature : public Node {
public:
    enum class Movement { Start, Complete, LoopComplete };

    static void addFile(const std::string& file);
    static void removeFile(const std::string& file);
    static Armature* create(const std::string& name);       // null when unknown

    void play(const std::string& movement, bool loop);
    void setMovementCallback(std::function<void(Armature*, Movement, const std::string&)> callback);
};

}  // namespace engine
