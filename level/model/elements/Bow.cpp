#include "level/model/elements/Bow.h"

#include <algorithm>

void BowData::initWithCfg(BowCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getBowLevel();
    links = cfg->getAllLinkedPos().copyCells();
}

std::string BowData::getFrameName() const { return "GameElement/Bow/bow_" + std::to_string(level) + ".png"; }

bool BowData::isBelongALine(const engine::Vector<TilePos*>& cells) const {
    return std::any_of(cells.begin(), cells.end(), [this](TilePos* cell) {
        return cell->getRow() == getRow() && cell->getCol() == getCol();
    });
}
