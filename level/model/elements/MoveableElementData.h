#pragma once

#include "level/model/elements/ElementData.h"

// A piece that falls and that the player may swap.
class MoveableElementData : public virtual ElementData {
public:
    MoveableElementData() {
        setCanMove(true);
        setCanExchange(true);
    }

    virtual std::string getGuideLightName() const { return ""; }        // the light that a hint lays over it
};
