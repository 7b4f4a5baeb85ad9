#pragma once

namespace content {

class Levels;
class Output;
class Sources;

// Writes the tutorials of config/guide.json, and one for each ingredient of levels, in the level that introduces it.
void writeGuides(const Sources& sources, const Levels& levels, const Output& output);

}  // namespace content
