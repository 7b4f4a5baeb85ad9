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

// Plays the game from outside: touches the screen like a player, and finds buttons, moves and screens. `wait` and all
// touches run the game's frames themselves, each as long as the director's frame interval. With a long interval hours
// of the game's time pass quickly.
class Fingers {
public:
    static inline double pause = 0.05;                      // seconds to wait after each touch and key
    static inline std::function<void()> afterFrame;         // called after each frame; may be empty

    static void wait(double seconds);
    static void tap(const engine::Vec2& point);
    static void tap(const engine::Node* node) { tap(getMiddle(node)); }
    static void tapMiddle();                                // the middle of the window
    static void drag(const engine::Vec2& from, const engine::Vec2& to, bool isInterrupted = false);
    static void pressBack();
    static void follow(GuideLayer* guide);                  // does what a tutorial asks for

    // In world coordinates. The node must not be null.
    static engine::Vec2 getMiddle(const engine::Node* node) { return node->toWorld(node->getContentSize().getMiddle()); }

    // Null during the transition from one scene to another. The functions below find nothing then.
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

    // The button with exactly this text on it. `number` chooses one of several, from 1. Null when there is none.
    static engine::MenuItem* findButton(const std::string& words, int number = 1);
    static bool tapButton(const std::string& words, int number = 1);        // waits for it; false when it never comes

    // The move that the game would hint at: the position of one piece to tap, or of two to swap. Empty when there is
    // none.
    static std::vector<engine::Vec2> findMove(const GameLayer* level);

    // The class names of what is open: main screens, levels, dialogs, …
    static std::vector<std::string> getScreens();
    static std::string getClassName(const engine::Node* node);
};
