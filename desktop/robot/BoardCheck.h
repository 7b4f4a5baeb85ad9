#pragma once

#include <string>

class ElementLayer;
class GameLayer;
class TilesLayerData;

// Looks over a board that rests: each piece stands in the middle of its cells and is what the model has there, no
// list or counter has kept anything, and no cell waits for a refill that never comes.
class BoardCheck {
public:
    // What is wrong first; empty when nothing is.
    static std::string findFault(const GameLayer& scene);

private:
    static std::string checkPictures(const ElementLayer& layer, const TilesLayerData& tiles, bool isCandies);
    static std::string checkRecords(const ElementLayer& layer, const TilesLayerData& tiles);
    static std::string checkCells(const TilesLayerData& tiles);
};
