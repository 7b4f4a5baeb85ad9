#include "level/model/elements/Flower.h"

void FlowerData::initWithCfg(FlowerCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getFlowerLevel();
}

std::string FlowerData::getFrameName() const { return "Perfume/flower_" + std::to_string(level) + "_5.png"; }
