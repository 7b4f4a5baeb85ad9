#pragma once

#include "app/mainscreen/MainTypes.h"

namespace engine {
class Scene;
}
class RoomData;

// The three main screens as scenes of their own. Null when a screen can't be made.
class MainScene {
public:
    static engine::Scene* mainRoom(MainSource source, RoomData* room);      // without a room: the one being furnished
    static engine::Scene* treasureRoom(MainSource source, bool withDoor);   // `withDoor`: starts at the closed door
    static engine::Scene* catClimber(MainSource source);                    // the map of screw levels
};
