#include "level/model/elements/Luggage.h"

void LuggageData::initWithCfg(LuggageCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getLuggageLevel();
}

std::string LuggageData::getFrameName() const {
    return "GameElement/Luggage/luggage_" + std::to_string(level) + ".png";
}
