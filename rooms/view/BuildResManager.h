#pragma once

// The pictures of the room on screen.
class BuildResManager {
public:
    static BuildResManager* sharedInstance();
    virtual ~BuildResManager() = default;

    void unloadRoomResource();                      // before another room is entered
};
