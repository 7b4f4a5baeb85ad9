#include "level/model/elements/Tyre.h"

#include "level/model/elements/ElementCode.h"

std::string TyreCfg::getCfgCode() const {
    return ElementCode::writeLevel('l', getLockLevel()) + std::to_string(level) + getTypeCode();
}

void TyreCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    level = code.getDigit(3, level);
    setLockLevel(code.getDigit(4, getLockLevel()));
}

void TyreData::initWithCfg(TyreCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getTyreLevel();
}

std::string TyreData::getFrameName() const { return "GameElement/Tyre/tyre_" + std::to_string(level) + ".png"; }

std::string TyreData::getCollectFrameName() const {
    return isLock() ? ElementData::getCollectFrameName() : "GameElement/Tyre/tyre_1.png";
}
