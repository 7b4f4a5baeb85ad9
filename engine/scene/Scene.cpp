#include "engine/scene/Scene.h"

#include "engine/scene/Director.h"

namespace engine {

Scene* Scene::create() { return createRef<Scene>(); }

bool Scene::init() {
    if (!Node::init()) return false;
    setAnchor({0.5f, 0.5f});
    setPositionedByAnchor(false);
    setContentSize(Director::getWindowSize());
    return true;
}

}  // namespace engine
