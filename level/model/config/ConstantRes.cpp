#include "level/model/config/ConstantRes.h"

#include "framework/resolution/LMResNumber.h"

using namespace lumaro2d;

namespace {

// The tile pictures have a different size in pixels for each definition of the screen: `at720`, `at1080` or `at1620`.
float sizeForDefinition(int at720, int at1080, int at1620) {
    switch (LMResolutionManager::sharedInstance()->getDefinition()) {
        case LMDefinitionType::D720P: return LMResNumber(at720, 104).floatValue();
        case LMDefinitionType::D1620P: return LMResNumber(at1620, 306).floatValue();
        default: return LMResNumber(at1080, 204).floatValue();
    }
}

}  // namespace

float ConstantRes::getTileSize() {
    static const float size = sizeForDefinition(75, 113, 170);
    return size;
}

float ConstantRes::getGamePageMoveSpeed() {
    static const float speed = LMResNumber(1755, 306).floatValue();
    return speed;
}

float ConstantRes::getGamePageMoveAcceleration() {
    static const float acceleration = LMResNumber(65, 306).floatValue();
    return acceleration;
}

float ConstantRes::getElementStartMoveVelocity() {
    static const float velocity = LMResNumber(500, 306).floatValue();
    return velocity;
}

float ConstantRes::getElementMaxMoveVelocity() {
    static const float velocity = LMResNumber(3800, 306).floatValue();
    return velocity;
}

float ConstantRes::getElementMoveStartGravity() {
    static const float gravity = LMResNumber(6800, 306).floatValue();
    return gravity;
}

float ConstantRes::getElementMoveMaxGravity() {
    static const float gravity = LMResNumber(5940, 306).floatValue();
    return gravity;
}

float ConstantRes::getElementMoveGravityAcceleration() {
    static const float acceleration = LMResNumber(19800, 306).floatValue();
    return acceleration;
}

float ConstantRes::getScrewGameTileSize() {
    static const float size = sizeForDefinition(10, 16, 24);
    return size;
}
