#pragma once

#include "board/sprites/ClearableLayer.h"

// The walls on the right edges of the cells, or those on the lower ones.
class BoardLayer : public ClearableLayer {
public:
    static BoardLayer* create(ElementsLayerData* data, const engine::Size& size);
    void clearableSpriteWillClear(ClearableSprite* sprite) override;
    void clearableSpriteDidClear(ClearableSprite* sprite) override;
};
