#include "level/model/elements/JackBox.h"

#include "level/model/elements/ElementCode.h"

std::string JackBoxCfg::getCfgCode() const { return "d" + std::to_string(direction) + getTypeCode(); }

void JackBoxCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const int number = ElementCode(text).getNumber("d", 1, direction);
    direction = Direction(ElementCode::limit(number, kDirectionUp, kDirectionRight, direction));
}

void JackBoxData::initWithCfg(JackBoxCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    direction = cfg->getDirection();
    level = 3;
}

std::string JackBoxData::getFrameName(int level) {
    return "GameElement/JackBox/jackbox" + std::to_string(level) + ".png";
}
