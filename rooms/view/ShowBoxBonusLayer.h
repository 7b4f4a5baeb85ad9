#pragma once

#include <functional>

#include "ui/toolkit/LMLayerBase.h"

class RoomData;

// The box that a room gives for so much furniture: it opens at a tap and shows what is in it.
class ShowBoxBonusLayer : public lumaro2d::LMLayerBase {
public:
    static ShowBoxBonusLayer* create(RoomData* room);

    std::function<void()> closedCallback;           // the player has seen it: the place to pay
};
