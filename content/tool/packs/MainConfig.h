#pragma once

namespace lumaro2d {
class LMArray;
class LMDictionary;
}

namespace content {

class Sources;
class StagingFolder;

// Products, boosters, events and prizes.
void addMainConfig(const Sources& sources, const StagingFolder& staging);

// Races and screw boxes have packs of their own. Races are part of the main configuration, too.
lumaro2d::LMDictionary* createRaces(const Sources& sources);
lumaro2d::LMArray* createScrewBoxes(const Sources& sources);

}  // namespace content
