#pragma once

#include "board/sprites/ElementLayer.h"

class PicnicLayer : public ElementLayer {
public:
    static PicnicLayer* create(ElementsLayerData* data, const engine::Size& size);
    bool checkAndCollect(ElementSprite* piece, float delay);        // true when a cloth has taken it
};
