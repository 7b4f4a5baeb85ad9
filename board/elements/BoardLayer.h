#pragma once

#include "board/sprites/ClearableLayer.h"

// Walls. There are two such layers: one for the right edges of the cells, one for their lower edges.
class BoardLayer : public ClearableLayer {
public:
    static BoardLayer* create(ElementsLayerData* data, const engine::Size& size);
    void clearableSpriteWillClear(ClearableSprite* sprite) override;
    void clearableSpriteDidClear(ClearableSprite* sprite) override;
};
