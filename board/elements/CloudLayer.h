#pragma once

#include "board/sprites/ClearableLayer.h"
#include "level/model/elements/ElementTypes.h"

class CloudLayer : public ClearableLayer {
public:
    static CloudLayer* create(ElementsLayerData* data, const engine::Size& size);

    // Hits the cloud there and returns its status: "clearing" when the cloud goes, idle also when there is none.
    ElementStatus clearCloud(int row, int col, float delay, bool completely);
};
