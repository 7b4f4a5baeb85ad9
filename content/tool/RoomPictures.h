#pragma once

#include <string>
#include <vector>

#include "content/tool/Pictures.h"

namespace content {

// The list of all pictures of the rooms in config/rooms.json: the empty room, each piece of furniture in each style
// with an icon, and the furnished room, once for the list of rooms and once as a drawing in crayons. The SVG drawing of a
// piece of furniture has its name and style, such as `sofa_2`, and gets the colours of the room.
std::vector<PictureFile> readRoomPictures(const std::string& source);

}  // namespace content
