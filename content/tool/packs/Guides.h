#pragma once

namespace content {

class Levels;
class Output;
class Sources;

// The tutorials: those of the source, and one for everything that a level shows for the first time.
void writeGuides(const Sources& sources, const Levels& levels, const Output& output);

}  // namespace content
