#include "level/model/config/TileTraits.h"

Direction TileTraits::getConveyDirection() const {
    switch (getConveyType()) {
        case kConveyUp: return kDirectionUp;
        case kConveyRight: return kDirectionRight;
        case kConveyDown: return kDirectionDown;
        case kConveyLeft: return kDirectionLeft;
        default: return kDirectionNone;
    }
}
