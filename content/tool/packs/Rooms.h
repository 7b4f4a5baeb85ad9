#pragma once

namespace content {

class Sources;
class Stage;

// The rooms with their slots, styles and pictures, and the buildings that they lie in.
void addRooms(const Sources& sources, const Stage& stage);

}  // namespace content
