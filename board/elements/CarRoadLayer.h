#pragma once

#include <map>
#include <memory>

#include "board/elements/CarPathInfo.h"
#include "engine/base/Map.h"
#include "engine/base/Vector.h"
#include "engine/scene/Node.h"

namespace engine {
class Sprite;
}
class CarData;
class CarSprite;
class ElementSprite;

// Draws, below the candies, the roads that cars still have to drive, and the ground of their garages.
class CarRoadLayer : public engine::Node {
public:
    static CarRoadLayer* create();
    void refreshRoad(const engine::Map<int, ElementSprite*>& sprites, const engine::Vector<CarSprite*>& moving);
    engine::Sprite* getRoadSprite(const CarPathInfo& cell) const;       // null for a cell without a road
    bool isToEndRoad(int row, int col, int endRow, int endCol) const;   // the cell leads into that cell of a garage

private:
    std::shared_ptr<CarPathInfo>& getCell(int row, int col);
    engine::Vec2 getCellPos(float row, float col) const;
    void addGarage(const CarData& garage);
    void addRoad(const CarData& car);
    engine::Sprite* createGarageEntrance(const CarPathInfo& cell) const;

    std::map<int, std::shared_ptr<CarPathInfo>> cells;      // by `GameKey`; the four cells of a big garage share one
};
