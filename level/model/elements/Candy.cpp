#include "level/model/elements/Candy.h"

#include <algorithm>

#include "level/model/elements/Effect.h"
#include "level/model/elements/ElementCode.h"

std::string CandyCfg::getCfgCode() const {
    return ElementCode::writeLevel('w', getWrapperLevel()) + ElementCode::writeLevel('l', getLockLevel()) +
           std::to_string(getElementColor()) + getTypeCode();
}

void CandyCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    setElementColor(code.getColor(3, getElementColor()));
    setLockLevel(code.getNumber("l", 1, getLockLevel()));
    setWrapperLevel(code.getNumber("w", 1, getWrapperLevel()));
}

ElementMatchType CandyData::getMatchType() const { return std::max<int>(getElementColor(), kElementColorNone); }

std::string CandyData::getFrameName() const {
    const std::string effect = EffectData::getFrameName(changingEffect);
    return effect.empty() ? getFrameName(getElementColor()) : effect;
}

std::string CandyData::getCollectFrameName() const {
    return isLock() ? ElementData::getCollectFrameName() : getFrameName(getElementColor());
}

std::string CandyData::getShadowFrameName() const {
    return getWrapperLevel() > 0 ? ElementData::getShadowFrameName() : "";
}

std::string CandyData::getFrameName(ElementColor color) {
    return "GameElement/Basic/element_" + std::to_string(color) + ".png";
}

bool CandyData::canBeShuffled() const {
    return getLockLevel() <= 0 && getWrapperLevel() <= 0 && !getIsCovered() && !getIsClouded();
}

bool CandyData::canPlacedEffect() const { return canBeShuffled() && getWillEffectType() == kEffectNone; }
