#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "ui/widgets/NodeUtil.h"

class GameLayer;

// What a player does with a finger, and what he finds on the screen. Frames are long, so that minutes pass quickly.
class Fingers {
public:
    static void wait(double seconds);
    static void tap(const engine::Vec2& point);
    static void tap(const engine::Node* node);              // in its middle
    static void drag(const engine::Vec2& from, const engine::Vec2& to);
    static void pressBack();

    // The button that says so and can be pressed, or the second one that does; null for none.
    static engine::Node* findButton(const std::string& words, int number = 1);
    static bool tapButton(const std::string& words, int number = 1);        // waits for it; false when it never comes

    // A move that the board has to offer: one piece to tap or two to swap; empty for none.
    static std::vector<engine::Vec2> findMove(const GameLayer* level);
    static bool makeMove(GameLayer* level);                 // false when the board takes none
    static bool waitForBoard(GameLayer* level);             // until it takes a move

    template <class T>
    static T* find() {
        T* found = nullptr;
        engine::Scene* scene = engine::Director::isInTransition() ? nullptr : engine::Director::getScene();
        NodeUtil::TraversalNode(scene, [&found](engine::Node* node) {
            if (!found) found = dynamic_cast<T*>(node);
        });
        return found;
    }

    // Null when it never comes.
    template <class T>
    static T* waitFor(double seconds = 60) {
        for (double passed = 0; passed < seconds && !find<T>(); passed += kFrame) wait(kFrame);
        return find<T>();
    }

private:
    static constexpr double kFrame = 1 / 30.0;
};
