#pragma once

#include <array>

#include "board/sprites/ElementSprite.h"

class WaterData;
class WaterLayer;

// A cell of water or carpet. It is drawn in four quarters, which have an edge towards dry neighbours.
class WaterSprite : public ElementSprite {
public:
    static WaterSprite* create(WaterData* data);
    WaterSprite* createAMirrorSprite() override;
    WaterData* getWaterData() const;
    void refresh(const WaterLayer* layer);                  // draws edges towards cells without visible water

private:
    std::array<engine::Sprite*, 4> quarters{};              // null where nothing is drawn
};
