#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Action.h"

// An action that keeps its node at the anchor of another node, plus `offset`, until one of the two leaves the scene.
class FollowNode : public engine::Action {
public:
    // Null when there is nothing to follow.
    static FollowNode* create(engine::Node* followed, const engine::Vec2& offset = {});
    bool initWithTarget(engine::Node* followed, const engine::Vec2& offset);

    ~FollowNode() override;
    void startWithTarget(engine::Node* target) override;
    void step(float dt) override;
    bool isDone() const override;

private:
    engine::RefPtr<engine::Node> followed;
    engine::Vec2 offset;
};
