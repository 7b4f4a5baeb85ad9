#pragma once

namespace content {

class Sources;
class Stage;

// Adds the configuration of rooms and buildings. A room has slots, each for one piece of furniture, which has several
// styles.
void addRooms(const Sources& sources, const Stage& stage);

}  // namespace content
