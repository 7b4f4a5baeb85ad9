#pragma once

#include "ui/toolkit/LMMapLayer.h"

// The picture of the tower behind the stairs. It is taller and wider than any window, and centred horizontally.
class CatStairMapLayer : public lumaro2d::LMMapLayer {
public:
    // Height of the lower part of the window, where the buttons are. The map's origin is above it; only the picture of
    // the tower's foot reaches down into it.
    static constexpr float kBottom = 600;           // in units of `px`

    static CatStairMapLayer* create();
    using lumaro2d::LMMapLayer::init;
    bool init() override;

private:
    void addEnd(const char* file, float anchorY, float y);
};
