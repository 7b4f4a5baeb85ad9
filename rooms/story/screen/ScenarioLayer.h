#pragma once

#include <functional>

#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class Scene;
}
enum ScenarioID : int;

// A scene of the story: characters who walk in and talk.
class ScenarioLayer : public lumaro2d::LMLayerBase {
public:
    static engine::Scene* scene();                  // the opening of the game; null without it
    static ScenarioLayer* create(ScenarioID id);    // null for an unknown one
};
