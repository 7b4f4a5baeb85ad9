#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"

namespace engine {
class Node;
}

// Helpers for nodes and the trees below them. Null is ignored.
class NodeUtil {
public:
    // Pause and resume the actions and schedules of the whole tree.
    static void pauseAllNodes(engine::Node* node);
    static void resumeAllNodes(engine::Node* node);

    // Visits the node first, then its children's trees.
    static void TraversalNode(engine::Node* node, const std::function<void(engine::Node*)>& visitor);

    // A picture from a file in the middle of a node of its size. The flag has no effect.
    static engine::Node* createBackgroundNode(const std::string& file, bool flag = false);

    // Lets the node pop up after some seconds.
    static void runShowAction(engine::Node* node, float delay);

    // Bends a row of nodes along a circle. The middle of the circle is `radius` above `center` (direction 1) or below
    // it (-1). `factor` multiplies the bend.
    static void Arch(const engine::Vector<engine::Node*>& nodes, const engine::Vec2& center, float radius, float factor,
                     int direction);

    static float getRealScale(engine::Node* node);          // its scale times those of all ancestors; 1 for null
    static engine::Vec2 getWorldMiddle(const engine::Node* node);       // the middle of its content; (0, 0) for null

    // Stacks the visible children from the bottom up, or from left to right, and gives the node their size.
    static void alignChildrenVertically(engine::Node* node, float gap, const engine::Vec2& anchor);
    static void alignChildrenHorizontally(engine::Node* node, float gap, const engine::Vec2& anchor);
};
