#pragma once

#include "board/sprites/ElementLayer.h"

class ClearableSprite;
class LouversClearResult;

class LouversLayer : public ElementLayer {
public:
    static LouversLayer* create(ElementsLayerData* data, const engine::Size& size);
    bool init(ElementsLayerData* data, const engine::Size& size) override;
    LouversClearResult* clear(int row, int col, float delay);       // null when no blind there takes the hit
    void clearableSpriteDidClear(ClearableSprite* sprite);
};
