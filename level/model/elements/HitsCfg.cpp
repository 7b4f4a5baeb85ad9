#include "level/model/elements/HitsCfg.h"

#include "level/model/elements/ElementCode.h"

std::string HitsCfg::getCfgCode() const { return std::to_string(level) + getTypeCode(); }

void HitsCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    level = ElementCode(text).getDigit(3, level);
}
