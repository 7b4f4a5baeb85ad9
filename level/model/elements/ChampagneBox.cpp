#include "level/model/elements/ChampagneBox.h"

#include "level/model/elements/ElementCode.h"

std::string ChampagneBoxCfg::getCfgCode() const {
    return "c" + ElementCode::writeTwoDigits(collectOrder) + getTypeCode();
}

void ChampagneBoxCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    collectOrder = ElementCode(text).getNumber("c", 2, collectOrder);
}

void ChampagneBoxData::initWithCfg(ChampagneBoxCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    collectOrder = cfg->getCollectOrder();
}

std::string ChampagneBoxData::getFrameName() const {
    return "GameElement/Champagne/box_" + (isOpen ? std::to_string(bottles) : "closed") + ".png";
}
