#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

// What stands on the screen just now.
class Surroundings {
public:
    // The front-most node of a class; null when there is none, and while one scene gives way to another.
    template <class T>
    static T* find() {
        T* found = nullptr;
        each([&found](engine::Node* node) { if (auto* match = dynamic_cast<T*>(node)) found = match; });
        return found;
    }

    static std::vector<engine::Vec2> findButtons();         // that can be pressed, in the dialog in front if there is one
    static std::vector<std::string> getScreens();           // main screens, levels, dialogs, … by their class

private:
    static void each(const std::function<void(engine::Node*)>& visit);
};
