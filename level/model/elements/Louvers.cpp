#include "level/model/elements/Louvers.h"

#include "level/model/elements/ElementCode.h"

std::string LouversCfg::getCfgCode() const { return ElementCode::writeCells(chain) + getTypeCode(); }

void LouversCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    chain = ElementCode(text).getCells();
}

void LouversCfg::removeCoveredFromTilePos(int row, int col) {
    const int kept = chain.find(row, col);
    if (kept < 0) return;
    while (chain.size() > kept + 1) chain.removeAt(chain.size() - 1);
}

LouversClearResult* LouversClearResult::create(TilePos* uncovered) {
    auto* result = create();
    result->isClear = true;
    result->row = uncovered->getRow();
    result->col = uncovered->getCol();
    return result;
}

void LouversData::initWithCfg(LouversCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    chain = cfg->getCoveredTiles().copyCells();
}

LouversClearResult* LouversData::clear() {
    LouversClearResult* result = nullptr;
    if (getElementStatus() == kElementStatusIdle && !chain.empty()) {
        lastClearPos = chain.at(chain.size() - 1);
        chain.removeAt(chain.size() - 1);
        result = LouversClearResult::create(lastClearPos);
    }
    setElementStatus(chain.empty() ? kElementStatusClearing : kElementStatusHit);
    return result ? result : LouversClearResult::create();
}

engine::Vector<LouversClearResult*> LouversData::clearCompletely() {
    setElementStatus(kElementStatusClearing);
    engine::Vector<LouversClearResult*> results;
    for (TilePos* cell : chain) results.add(LouversClearResult::create(cell));
    return results;
}
