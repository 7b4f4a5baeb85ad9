#pragma once

#include "app/mainscreen/MainLayerBase.h"

// The main screen of the screw levels: a tower with a stair for each.
class CatClimberLayer : public MainLayerBase {
public:
    static CatClimberLayer* create(MainSource source);
};
