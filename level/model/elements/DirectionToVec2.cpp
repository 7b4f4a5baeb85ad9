#include "level/model/elements/DirectionToVec2.h"

engine::Vec2 DirectionToVec2::getVec2WithDirection(Direction direction) {
    switch (direction) {
        case kDirectionUp: return {0, 1};
        case kDirectionDown: return {0, -1};
        case kDirectionLeft: return {-1, 0};
        case kDirectionRight: return {1, 0};
        default: return {0, 0};
    }
}
