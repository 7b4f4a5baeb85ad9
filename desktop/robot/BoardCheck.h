#pragma once

#include <string>

class ElementLayer;
class GameLayer;
class TilesLayerData;

// Checks a board at rest: each piece stands in the middle of its cells and is what the model has there, no list or
// counter holds anything left over, and no cell waits for a refill that never comes.
class BoardCheck {
public:
    // Describes the first fault; empty without one.
    static std::string findFault(const GameLayer& scene);

private:
    static std::string checkPictures(const ElementLayer& layer, const TilesLayerData& tiles, bool isCandies);
    static std::string checkRecords(const ElementLayer& layer, const TilesLayerData& tiles);
    static std::string checkCells(const TilesLayerData& tiles);
};
