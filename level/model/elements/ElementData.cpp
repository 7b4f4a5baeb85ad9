#include "level/model/elements/ElementData.h"

#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementKind.h"

std::string ElementData::getFrameName() const {
    return type == kElementCandy ? "GameElement/Basic/element_" + std::to_string(color) + ".png" : "";
}

std::string ElementData::getCollectFrameName() const {
    if (isLock()) return "GameElement/Lock/lock.png";
    const TargetCollectType goal = getCollectType();
    return goal == kTargetNone ? "" : "Target/target_" + std::to_string(goal) + ".png";
}

std::string ElementData::getShadowFrameName() const {
    if (wrapperLevel > 0) return "GameLayer/wrapper_shadow.png";
    return type == kElementCandy ? "GameLayer/Candys/candy_" + std::to_string(color) + "_shadow.png" : "";
}

std::string ElementData::getHintFrameName() const {
    return type == kElementCandy ? "GameElement/Basic/hint_" + std::to_string(color) + ".png" : "";
}

bool ElementData::isCountedFor(TargetCollectType goal) const {
    if (isLock()) return goal == kTargetLock;
    return wrapperLevel <= 0 && goal != kTargetNone && goal == getCollectType();
}

bool ElementData::elementMatched(ElementMatchType other) const {
    return other != 0 && getCanBeMatched() && getMatchType() == other;
}

bool ElementData::elementMatched(const ElementData* other) const {
    return other && other->getCanBeMatched() && elementMatched(other->getMatchType());
}

bool ElementData::getCanClear() const {
    if (isCovered || isClouded) return false;
    return isLock() || wrapperLevel > 0 || canClear;
}

bool ElementData::getCanMove() const { return canMove && !isLock() && !isCovered && targetedMissile <= 0; }

bool ElementData::getCanBeMatched() const {
    return canBeMatched && !isCovered && !isClouded && wrapperLevel <= 0;
}

bool ElementData::getCanExchange() const {
    if (isLock() || isCovered || isClouded || targetedMissile > 0) return false;
    return wrapperLevel > 0 || canExchange;
}

bool ElementData::getCanClearByNearMatch() const {
    if (wrapperLevel > 0) return true;
    return canClearByNearMatch && !isCovered && !isClouded;
}

bool ElementData::hasTrait(ObstacleTrait trait) const {
    const ElementKind* kind = ElementKind::find(type);
    return kind && (kind->traits & trait) != 0;
}

int ElementData::getMaxedTargeted() const {
    return lockLevel + (canClear && status == kElementStatusIdle ? 1 : 0);
}

int ElementData::getCanTargetMissile() const { return isCovered ? 0 : getMaxedTargeted() - targetedMissile; }

void ElementData::initWithCfg(ElementCfg* cfg) {
    if (!cfg) return;
    row = cfg->getRow();
    col = cfg->getCol();
    type = typeCfg = cfg->getElementType();
    color = colorCfg = cfg->getElementColor();
    lockLevel = cfg->getLockLevel();
    wrapperLevel = cfg->getWrapperLevel();
}

std::string ElementData::getColorName(ElementColor color) {
    switch (color) {
        case kElementColorRed: return "Red";
        case kElementColorYellow: return "Yellow";
        case kElementColorBlue: return "Blue";
        case kElementColorOrange: return "Orange";
        case kElementColorGreen: return "Green";
        case kElementColorPurple: return "Purple";
        default: return "";
    }
}
