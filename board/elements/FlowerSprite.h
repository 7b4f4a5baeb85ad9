#pragma once

#include <array>

#include "board/sprites/ClearableSprite.h"

class ElementsLayerData;
class FlowerData;

// A cell of a flower bed. Beds of the same height grow together.
class FlowerSprite : public ClearableSprite {
public:
    static FlowerSprite* create(FlowerData* data);
    FlowerSprite* createAMirrorSprite() override;
    FlowerData* getFlowerData() const;
    void refreshEdge(const ElementsLayerData* flowers);     // draws its edge by the beds next to it

    void clear() override;
    void additionalClear(float delay) override;
    void willClear() override;

private:
    std::array<engine::Sprite*, 4> corners{};
};
