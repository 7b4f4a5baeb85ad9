#include "level/model/elements/Pinata.h"

#include "level/model/elements/ElementCode.h"

std::string PinataCfg::getCfgCode() const {
    return ElementCode::writeCells(targets) + std::to_string(level) + getTypeCode();
}

void PinataCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    level = code.getDigit(3, level);
    targets = code.getCells();
}

void PinataData::initWithCfg(PinataCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getPinataLevel();
    targetAreas = cfg->getAllTargetPos();
}

std::string PinataData::getFrameName() const { return "GameElement/Pinata/pinata_" + std::to_string(level) + ".png"; }
