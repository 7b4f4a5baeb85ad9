#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

namespace engine {

class SkeletonAnimation;

// An animated figure: pictures on bones, from the file of an armature editor. Its animations are called movements.
class Armature : public Node {
public:
    enum class Movement { Start, Complete, LoopComplete };

    Armature();
    ~Armature() override;

    static void addFile(const std::string& file);           // called again it does nothing
    static void removeFile(const std::string& file);        // existing armatures keep what they need
    static Armature* create(const std::string& name);       // null when unknown

    void play(const std::string& movement, bool loop);      // ignores an unknown movement
    void setMovementCallback(std::function<void(Armature*, Movement, const std::string&)> callback);

private:
    void report(Movement movement, const std::string& name);

    RefPtr<SkeletonAnimation> figure;
    bool looping = false;
    std::function<void(Armature*, Movement, const std::string&)> movementCallback;
};

}  // namespace engine
