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
    const char* name;                               // the class name; further entries of a class add ":variant"
    std::function<engine::Node*()> create;
};

// All screens: for `./play --page NAME`, and for the test that opens and closes each.
class ScreenList {
public:
    static const std::vector<ScreenEntry>& getAll();
    static const ScreenEntry* find(const std::string& name);        // null for an unknown name
    static std::string getNames();

    // Opens a dialog over `scene`, or adds any other screen to it. A screen that is a scene itself replaces `scene`.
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
