#pragma once

#include <array>

#include "board/sprites/ElementSprite.h"

class WaterData;
class WaterLayer;

// A cell of water or carpet. Each quarter of it has an edge where the neighbours on its side are dry.
class WaterSprite : public ElementSprite {
public:
    static WaterSprite* create(WaterData* data);
    WaterSprite* createAMirrorSprite() override;
    WaterData* getWaterData() const;
    void refresh(const WaterLayer* layer);                  // draws its edges by what the layer shows around it

private:
    std::array<engine::Sprite*, 4> quarters{};              // null where nothing is drawn
};
