#pragma once

#include "engine/base/Geometry.h"

class ElementLayer;
class ElementsLayerData;

// Makes the layer of sprites that belongs to a layer of the model.
class ElementLayerCreator {
public:
    static ElementLayer* createElementLayer(ElementsLayerData* data, const engine::Size& size);    // null without data
};
