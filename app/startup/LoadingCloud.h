#pragma once

#include <functional>

#include "engine/scene/Transition.h"

enum class LoadingCloudType : int {
    EnterLevel = 1,                     // with a moving hint
    LeaveLevel = 2,                     // and after a story scene
    Screw = 3,
};

// The way into a level and back: a picture covers the screen, the next one is built behind it, and the picture fades.
class LoadingCloud : public engine::Transition {
public:
    using Builder = std::function<engine::Node*()>;

    // The builder makes the root of the next screen, once, while nobody looks. Without one the screen is empty.
    static LoadingCloud* create(LoadingCloudType type, Builder builder);
};
