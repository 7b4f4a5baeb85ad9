#include "rooms/view/BuildResManager.h"

BuildResManager* BuildResManager::sharedInstance() {
    static BuildResManager shared;
    return &shared;
}

void BuildResManager::unloadRoomResource() {}
