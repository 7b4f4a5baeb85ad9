#include "level/model/elements/Nestle.h"

#include "level/model/elements/ElementCode.h"

std::string NestleCfg::getCfgCode() const { return std::to_string(hasBird) + std::to_string(level) + getTypeCode(); }

void NestleCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    level = code.getDigit(3, level);
    hasBird = code.getDigit(4, hasBird) != 0;
}

void NestleData::initWithCfg(NestleCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getNestleLevel();
    hasBird = cfg->getHasBird();
}

std::string NestleData::getFrameName() const { return "GameElement/Nestle/nestle_" + std::to_string(level) + ".png"; }
