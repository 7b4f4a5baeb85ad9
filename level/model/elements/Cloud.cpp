#include "level/model/elements/Cloud.h"

#include "level/model/elements/ElementCode.h"

std::string CloudCfg::getCfgCode() const { return "c" + std::to_string(level) + getTypeCode(); }

void CloudCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    level = ElementCode(text).getNumber("c", 1, level);
}

void CloudData::initWithCfg(CloudCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getCloudLevel();
}

std::string CloudData::getFrameName(int level) { return "GameElement/Cloud/cloud_" + std::to_string(level) + ".png"; }
