#pragma once

#include <array>

#include "board/sprites/ClearableSprite.h"

class ElementsLayerData;
class FlowerData;

// A cell of a flower bed. Neighbouring cells of the same level are drawn as one bed.
class FlowerSprite : public ClearableSprite {
public:
    static FlowerSprite* create(FlowerData* data);
    FlowerSprite* createAMirrorSprite() override;
    FlowerData* getFlowerData() const;
    void refreshEdge(const ElementsLayerData* flowers);     // draws edges towards cells of other levels

    void clear() override;
    void additionalClear(float delay) override;
    void willClear() override;

private:
    std::array<engine::Sprite*, 4> corners{};
};
