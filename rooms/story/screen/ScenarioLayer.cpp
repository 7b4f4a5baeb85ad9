#include "rooms/story/screen/ScenarioLayer.h"

using namespace engine;

Scene* ScenarioLayer::scene() { return nullptr; }

ScenarioLayer* ScenarioLayer::create(ScenarioID) { return nullptr; }
