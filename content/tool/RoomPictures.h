#pragma once

#include <string>
#include <vector>

#include "content/tool/Pictures.h"

namespace content {

// All pictures of the rooms in config/rooms.json: the empty room, furniture in each style with its icons, and the room as
// a whole, small for the choice of rooms and large for the player to look forward to. A piece of furniture is the drawing
// of its name and style, such as `sofa_2`, in the colours of its room.
std::vector<PictureFile> readRoomPictures(const std::string& source);

}  // namespace content
