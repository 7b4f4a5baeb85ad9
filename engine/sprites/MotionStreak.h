#pragma once

#include <deque>

#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"
#include "engine/scene/Node.h"
#include "engine/sprites/Mesh.h"

namespace engine {

// A ribbon along the path that the node has taken, which fades out with age. It lies in the parent's space. The top of
// the picture is at the ribbon's oldest point, the bottom at the node.
class MotionStreak : public Node {
public:
    // How many points the ribbon has at most.
    int getMaxPoints() const { return maxPoints; }

    // Lets the ribbon fade and adds the node's position to it, after this frame's actions have moved the node. Called
    // in every frame while the node is in a scene.
    void update(float dt) override;
    void onEnter() override;

    void visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    // `fade` is the life of a point in seconds. `minSegment` is the shortest distance between two points; -1 stands
    // for a fifth of the width.
    bool initWithRate(float fade, float minSegment, float width, const Color3& color, Texture* texture,
                      float pointsPerSecond);

private:
    struct Point {
        Vec2 position;
        float life;                 // 1 when new, gone at 0
    };

    Vec2 getDirection(int from) const;  // the direction from a point to the next, of length 1
    Vec2 getSideOffset(int index) const;
    Vertex getCorner(int index, const Vec2& across, float u) const;

    std::deque<Point> points;       // the oldest first
    RefPtr<Texture> texture;
    Mat4 ribbonTransform;           // the parent's transform in this frame
    float fade = 0, minSegment = 0, width = 0;
    int maxPoints = 0;
    Mesh mesh;
};

}  // namespace engine
