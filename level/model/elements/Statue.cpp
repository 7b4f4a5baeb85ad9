#include "level/model/elements/Statue.h"

void StatueData::initWithCfg(StatueCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getStatueLevel();
}

std::string StatueData::getFrameName() const { return "GameElement/Statue/statue_" + std::to_string(level) + ".png"; }
