#include "level/model/elements/Tie.h"

void TieData::initWithCfg(TieCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getTieLevel();
    links = cfg->getAllLinkedPos().copyCells();
    if (level > 2) setCanClear(false);
}

std::string TieData::getFrameName() const { return "GameElement/Light/light_" + std::to_string(level) + ".png"; }
