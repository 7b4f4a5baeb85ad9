#pragma once

#include "board/sprites/ClearableLayer.h"

class ButterSprite;
class FlowerSprite;

// What lies under the candies: water (drawn as carpet in levels with a carpet goal), flower beds and butter.
class WaterLayer : public ClearableLayer {
public:
    static WaterLayer* create(ElementsLayerData* data, const engine::Size& size);
    bool init(ElementsLayerData* data, const engine::Size& size) override;

    void addWater(int row, int col, float delay);           // does nothing where something lies already
    void clearFlower(int row, int col, float delay);        // clears butter, too
    bool spreadButter();                                    // spreads one butter to a neighbouring cell; false when none can
    bool spreadAButter(ButterSprite* butter);
    bool showsWater(int row, int col) const;                // true for new water only once it can be seen
    void clearableSpriteDidClear(ClearableSprite* sprite) override;

    void refreshWater();
    void refreshFlower();

    // These also refresh the neighbouring cells.
    void refreshFlower(int row, int col);
    void refreshOneWaterEdge(int row, int col);

private:
    void playSpread(int row, int col, float delay);

    bool isCarpet = false;
};
