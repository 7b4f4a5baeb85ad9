#pragma once

#include <string>
#include <vector>

#include "ui/toolkit/LMSpriteFrameLoader.h"

namespace engine {
class Sprite;
}
class RoomCfg;
class RoomData;

// The pictures of the build screen. Those of furniture are loaded when first drawn, and all unloaded together when the
// player leaves the room.
class BuildResManager {
public:
    static BuildResManager* sharedInstance();
    virtual ~BuildResManager() = default;

    void loadBasicResource();                       // the sheets of the screen itself, which stay
    void loadSpecificResource(RoomData*) {}         // nothing: furniture is loaded when drawn
    void unloadAllResource();                       // the room's pictures and the screen's animations
    void unloadRoomResource();

    // Null if the room has no such item. A picture whose file is missing is empty.
    engine::Sprite* getItemSprite(RoomCfg* room, int slotID, int skinID, int itemID);
    engine::Sprite* getItemAvatarSprite(RoomCfg* room, int slotID, int skinID);     // the icon of a style

private:
    void loadRoomSheet(const std::string& name);

    lumaro2d::LMSpriteFrameLoader basicLoader;
    std::vector<std::string> roomSheets;            // file names without extension
    std::vector<std::string> roomTextures;
};
