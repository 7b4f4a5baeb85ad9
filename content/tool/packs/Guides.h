#pragma once

namespace content {

class LevelMaker;
class Output;
class Sources;

// The tutorials: those of the source, and one for everything that a level shows for the first time.
void writeGuides(const Sources& sources, const LevelMaker& maker, const Output& output);

}  // namespace content
