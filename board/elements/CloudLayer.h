#pragma once

#include "board/sprites/ClearableLayer.h"
#include "level/model/elements/ElementTypes.h"

class CloudLayer : public ClearableLayer {
public:
    static CloudLayer* create(ElementsLayerData* data, const engine::Size& size);

    // Gives what the cloud is doing then, "clearing" when it goes; idle also stands for no cloud.
    ElementStatus clearCloud(int row, int col, float delay, bool completely);
};
