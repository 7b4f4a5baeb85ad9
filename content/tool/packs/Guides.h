#pragma once

namespace content {

class Levels;
class Output;
class Sources;

// Writes the tutorials of the source, and one for each new piece at the first level that has it.
void writeGuides(const Sources& sources, const Levels& levels, const Output& output);

}  // namespace content
