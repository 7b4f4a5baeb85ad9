#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Node.h"

namespace engine {

class SkeletonData;

// The position, scale and rotation of a bone at one moment.
struct Bone {
    Vec2 position;                      // in the node's own space
    Vec2 scale;
    float rotation = 0;                 // degrees, counter-clockwise, unlike a node's rotation
};

// Shows a skeleton, an animated figure of pictures on bones, and plays its clips (animations) one after another. The
// node's size is (0, 0), and its origin is that of the skeleton.
class SkeletonAnimation : public Node {
public:
    SkeletonAnimation();
    ~SkeletonAnimation() override;

    static SkeletonAnimation* create(SkeletonData* data);
    bool initWithData(SkeletonData* data);                  // false for null

    // Replaces everything that plays or waits and returns the clip's length in seconds. A missing clip gives -1,
    // changes nothing and never completes, so check for -1 before waiting for its end.
    float play(const std::string& animation, bool loop);

    // Adds a clip after the others. It starts when the clip before it ends; if that one loops, when its current round
    // ends. With a `delay` it starts that many seconds after the clip before it began.
    void queue(const std::string& animation, bool loop, float delay = 0);
    const std::string& getPlaying() const;                  // a finished clip stays; empty when none was played

    // How long the pose blends when `to` follows `from`. Holds for all nodes with the same `SkeletonData`.
    void setMix(const std::string& from, const std::string& to, float seconds);
    void setSkin(const std::string& name);                  // keeps the old one when there is no such skin
    void setTimeScale(float factor);

    // Called when a clip ends: for a loop after every round, otherwise once. Not called for a clip that was replaced.
    // Null removes the listener.
    void setCompleteListener(std::function<void(const std::string& animation)> listener);

    void advance(float dt);                                 // moves on at once and calls the listener
    std::optional<Bone> getBone(const std::string& name) const;
    std::optional<float> getSlotAlpha(const std::string& name) const;      // 0 to 1

    void onEnter() override;
    void update(float dt) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    struct State;

    void updateShownClip(float dt) const;
    void updatePose() const;
    void poseShownClip() const;

    std::unique_ptr<State> state;
};

}  // namespace engine
