#include "level/model/elements/Firework.h"

#include <algorithm>

#include "level/model/elements/ElementCode.h"

std::string FireworkCfg::getCfgCode() const {
    const std::string levelCode = level > 1 ? "f" + std::to_string(level) : "";
    const std::string countCode = count != 3 ? "c" + ElementCode::writeTwoDigits(count) : "";
    return levelCode + countCode + ElementCode::writeLevel('l', getLockLevel()) + std::to_string(getElementColor()) +
           getTypeCode();
}

void FireworkCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    setElementColor(code.getColor(3, getElementColor()));
    setLockLevel(code.getNumber("l", 1, getLockLevel()));
    level = code.getNumber("f", 1, level);
    count = code.getNumber("c", 2, count);
}

void FireworkData::initWithCfg(FireworkCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getFireworkLevel();
    count = cfg->getFireworkCount();
}

ElementMatchType FireworkData::getMatchType() const { return std::max<int>(getElementColor(), kElementColorNone); }

int FireworkData::getMaxedTargeted() const {
    const int hits = level + getLockLevel();
    return level == 1 && getLockLevel() == 0 ? getHitsLeft(hits) : hits;
}
