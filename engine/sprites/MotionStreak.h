#pragma once

#include <deque>

#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"
#include "engine/scene/Node.h"
#include "engine/sprites/Mesh.h"

namespace engine {

// A ribbon behind its own position that fades out along its age. It lies in the parent's space: the node leaves it
// behind. The picture's top stands at the tail's end, its bottom at the node.
class MotionStreak : public Node {
public:
    // How many points the ribbon has at most.
    int getMaxPoints() const { return maxPoints; }

    // After the actions have moved the node: adds its position. Scheduled from the start, also of a second showing.
    void update(float dt) override;
    void onEnter() override;

    void visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

protected:
    // `fade` is the life of a point in seconds; `minSegment`, the shortest way between two points, is a fifth of the
    // width when it is -1.
    bool initWithRate(float fade, float minSegment, float width, const Color3& color, Texture* texture,
                      float pointsPerSecond);

private:
    struct Point {
        Vec2 position;
        float life;                 // 1 when new, gone at 0
    };

    Vec2 getWay(int from) const;    // from a point to the next, of length 1
    Vec2 getAcross(int index) const;
    Vertex getCorner(int index, const Vec2& across, float u) const;

    std::deque<Point> points;       // the oldest first
    RefPtr<Texture> texture;
    Mat4 ribbonTransform;           // the parent's, of this frame
    float fade = 0, minSegment = 0, width = 0;
    int maxPoints = 0;
    Mesh mesh;
};

}  // namespace engine
