#pragma once

#include <string>

#include "engine/scene/Application.h"

namespace engine {
class Scene;
}

// Shows what the engine and the toolkit can do, a page for each of their groups.
class Gallery : public engine::Application {
public:
    explicit Gallery(std::string firstPage);

    // An empty name stands for the first page.
    static bool hasPage(const std::string& name);
    static std::string getPageNames();
    static engine::Scene* createScene(const std::string& page);

    bool onLaunch() override;

private:
    std::string firstPage;
};
