#pragma once

#include "engine/scene/Node.h"

namespace engine {

// The root of what is shown, as large as the window. `Director::setScene` makes it the running one.
class Scene : public Node {
public:
    static Scene* create();
    bool init() override;
};

}  // namespace engine
