#pragma once

#include "board/sprites/ClearableLayer.h"
#include "level/model/elements/ElementTypes.h"

class CloudLayer : public ClearableLayer {
public:
    static CloudLayer* create(ElementsLayerData* data, const engine::Size& size);

    // Hits the cloud on a cell and returns its new status: "clearing" when the cloud disappears, "idle" also when there
    // is no cloud.
    ElementStatus clearCloud(int row, int col, float delay, bool completely);
};
