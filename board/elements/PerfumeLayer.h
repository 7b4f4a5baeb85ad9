#pragma once

#include "board/sprites/ElementLayer.h"

// Perfumes are collected when no flower covers them any more.
class PerfumeLayer : public ElementLayer {
public:
    static PerfumeLayer* create(ElementsLayerData* data, const engine::Size& size);
    void collectPerfume();

protected:
    void initElementSprite() override;
};
