#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Node;
class Scene;
}

// A screen or dialog of the game, made with values that show it well. Its function may bring the player's records into
// the state that it needs.
struct ScreenEntry {
    const char* name;                               // the class name, with ":variant" where a class has several faces
    std::function<engine::Node*()> create;
};

// All screens: for `./play --page NAME`, and for the test that opens and closes each.
class ScreenList {
public:
    static const std::vector<ScreenEntry>& getAll();
    static const ScreenEntry* find(const std::string& name);        // null for an unknown name
    static std::string getNames();

    // A dialog comes in over the scene, a scene takes its place, anything else is added to it.
    static void show(engine::Node* screen, engine::Scene* scene);
};

// One list for each folder of the game.
std::vector<ScreenEntry> getAppScreens();
std::vector<ScreenEntry> getEventScreens();
std::vector<ScreenEntry> getLevelScreens();
std::vector<ScreenEntry> getRaceScreens();
std::vector<ScreenEntry> getRoomsScreens();
std::vector<ScreenEntry> getScrewScreens();
std::vector<ScreenEntry> getStoreScreens();
std::vector<ScreenEntry> getSystemScreens();
