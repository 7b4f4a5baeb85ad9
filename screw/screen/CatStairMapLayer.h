#pragma once

#include "ui/toolkit/LMMapLayer.h"

// The tower that the stairs climb. It is taller than any window, and wider: its middle stands in the window's.
class CatStairMapLayer : public lumaro2d::LMMapLayer {
public:
    // The window's lower part belongs to the buttons. The map still shows there, below its own origin.
    static constexpr float kBottom = 600;           // in units of `px`

    static CatStairMapLayer* create();
    using lumaro2d::LMMapLayer::init;
    bool init() override;

private:
    void addEnd(const char* file, float anchorY, float y);
};
