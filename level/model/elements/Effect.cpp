#include "level/model/elements/Effect.h"

#include "board/rules/GameController.h"
#include "level/model/elements/ElementCode.h"

std::string EffectCfg::getCfgCode() const {
    return ElementCode::writeLevel('w', getWrapperLevel()) + ElementCode::writeLevel('l', getLockLevel()) +
           ElementCode::writeLevel('e', effectType) + getTypeCode();
}

void EffectCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    const int number = code.getNumber("e", 1, effectType);
    effectType = EffectType(ElementCode::limit(number, kEffectRow, kEffectSameColor, effectType));
    setLockLevel(code.getNumber("l", 1, getLockLevel()));
    setWrapperLevel(code.getNumber("w", 1, getWrapperLevel()));
}

void EffectData::initWithCfg(EffectCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    setEffectType(cfg->getEffectType());
}

std::string EffectData::getFrameName(EffectType type) {
    switch (type) {
        case kEffectRow: return "GameElement/Effect/row.png";
        case kEffectCol: return "GameElement/Effect/col.png";
        case kEffectBomb: return "GameElement/Effect/bomb.png";
        case kEffectMissile:
            return GameController::sharedInstance()->isDoubleMissile() ? "GameElement/Effect/missileDouble.png"
                                                                       : "GameElement/Effect/missile.png";
        case kEffectSameColor: return "GameElement/Effect/samecolor.png";
        default: return "";
    }
}

// Missiles also set off a same-colour piece, though `isClearable` is false for it.
int EffectData::getMaxedTargeted() const {
    const bool canBeHit = isClearable() || effectType == kEffectSameColor;
    return getLockLevel() + (canBeHit && getElementStatus() == kElementStatusIdle ? 1 : 0);
}

void EffectData::setEffectType(EffectType type) {
    effectType = type;
    setCanClear(type != kEffectSameColor);
}
