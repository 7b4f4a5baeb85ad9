#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/ui/MenuItem.h"
#include "ui/widgets/NodeUtil.h"

class GameLayer;
class GuideLayer;

// What a player does with a finger, and what he finds on the screen. Runs the frames itself, by the director's interval:
// with long ones hours pass quickly.
class Fingers {
public:
    static inline double pause = 0.05;                      // seconds after each touch and key
    static inline std::function<void()> afterFrame;         // may be empty

    static void wait(double seconds);
    static void tap(const engine::Vec2& point);
    static void tap(const engine::Node* node) { tap(getMiddle(node)); }
    static void tapMiddle();                                // the middle of the window
    static void drag(const engine::Vec2& from, const engine::Vec2& to, bool isInterrupted = false);
    static void pressBack();
    static void follow(GuideLayer* guide);                  // does what a tutorial asks for

    // In the world. There has to be a node: a tap for a missing button would only hit the window's corner.
    static engine::Vec2 getMiddle(const engine::Node* node) { return node->toWorld(node->getContentSize().getMiddle()); }

    // Null while one scene gives way to another: then nothing below finds anything.
    static engine::Scene* getScene() { return engine::Director::isInTransition() ? nullptr : engine::Director::getScene(); }

    // The front-most node of this class; null without one.
    template <class T>
    static T* find(engine::Node* root = getScene()) {
        T* found = nullptr;
        NodeUtil::TraversalNode(root, [&found](engine::Node* node) {
            if (auto* match = dynamic_cast<T*>(node)) found = match;
        });
        return found;
    }

    // Waits until there is a node of this class; null when none comes.
    template <class T>
    static T* waitFor(double seconds = 60) {
        for (double passed = 0; passed < seconds && !find<T>(); passed += 0.1) wait(0.1);
        return find<T>();
    }

    // The buttons that can be pressed now, in the order of the tree.
    static std::vector<engine::MenuItem*> findButtons(engine::Node* root = getScene());

    // The button with these words on it; with a number the second, third, … of several. Null for none.
    static engine::MenuItem* findButton(const std::string& words, int number = 1);
    static bool tapButton(const std::string& words, int number = 1);        // waits for it; false when it never comes

    // The move that the board has to offer: one piece to tap or two to swap; empty for none.
    static std::vector<engine::Vec2> findMove(const GameLayer* level);

    // The class names of what is open: main screens, levels, dialogs, …
    static std::vector<std::string> getScreens();
    static std::string getClassName(const engine::Node* node);
};
