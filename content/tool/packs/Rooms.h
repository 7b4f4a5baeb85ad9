#pragma once

namespace content {

class Sources;
class StagingFolder;

// Adds the configuration of rooms and buildings. A room has slots, each for one piece of furniture, which has several
// styles.
void addRooms(const Sources& sources, const StagingFolder& staging);

}  // namespace content
