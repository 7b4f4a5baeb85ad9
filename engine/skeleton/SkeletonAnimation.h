#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Node.h"

namespace engine {

class SkeletonData;

// Where a bone stands.
struct Bone {
    Vec2 position;                      // in the node's own space
    Vec2 scale;
    float rotation = 0;                 // counter-clockwise, as the file has it
};

// Shows a skeleton and plays its clips, one after another. Its size is (0, 0), its origin the skeleton's.
class SkeletonAnimation : public Node {
public:
    SkeletonAnimation();
    ~SkeletonAnimation() override;

    static SkeletonAnimation* create(SkeletonData* data);
    bool initWithData(SkeletonData* data);                  // false for null

    // Replaces everything that plays or waits and returns the clip's length in seconds. A missing clip gives -1, keeps
    // the pose and never completes, so check for -1 before waiting for its end.
    float play(const std::string& animation, bool loop);

    // Starts when the clip before it ends (a loop: its round), or `delay` seconds after that one began.
    void queue(const std::string& animation, bool loop, float delay = 0);
    const std::string& getPlaying() const;                  // a finished clip stays; empty when none was played

    void setMix(const std::string& from, const std::string& to, float seconds);    // kept in the data, for all its nodes
    void setSkin(const std::string& name);                  // keeps the old one when there is no such skin
    void setTimeScale(float factor);

    // Hears the end of a one-shot once and of a loop in every round, never of a clip that was replaced. Null clears.
    void setCompleteListener(std::function<void(const std::string& animation)> listener);

    void advance(float dt);                                 // moves on at once and calls the listener
    std::optional<Bone> getBone(const std::string& name) const;
    std::optional<float> getSlotAlpha(const std::string& name) const;      // 0 to 1

    void onEnter() override;
    void update(float dt) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    struct State;

    void follow(float dt) const;
    void updatePose() const;
    void poseShownClip() const;

    std::unique_ptr<State> state;
};

}  // namespace engine
