#include "level/model/elements/Crystal.h"

#include <algorithm>

#include "level/model/elements/ElementCode.h"

std::string CrystalCfg::getCfgCode() const {
    return ElementCode::writeCells(targets) + std::to_string(getElementColor()) + getTypeCode();
}

void CrystalCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    setElementColor(code.getColor(3, getElementColor()));
    targets = code.getCells();
}

void CrystalData::initWithCfg(CrystalCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    targetAreas = cfg->getAllTargetPos();
}

std::string CrystalData::getFrameName(ElementColor color, int level) {
    const std::string drawnColor = std::to_string(std::clamp<int>(color, kElementColorRed, kElementColorPurple));
    return "GameElement/Washer/washer_" + drawnColor + "_" + std::to_string(std::min(level, 3)) + ".png";
}
