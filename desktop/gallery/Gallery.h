#pragma once

#include <string>

#include "engine/scene/Application.h"

namespace engine {
class Scene;
}

// Shows what the engine can do, a page for each of its groups. It stands in until the game has a start-up of its own.
class Gallery : public engine::Application {
public:
    explicit Gallery(std::string firstPage);

    // No name is the first page.
    static bool hasPage(const std::string& name);
    static std::string getPageNames();
    static engine::Scene* createScene(const std::string& page);

    bool onLaunch() override;

private:
    std::string firstPage;
};
