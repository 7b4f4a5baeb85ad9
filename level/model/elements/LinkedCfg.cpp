#include "level/model/elements/LinkedCfg.h"

#include "level/model/elements/ElementCode.h"

std::string LinkedCfg::getCfgCode() const {
    CellList lastFirst(links);
    lastFirst.reverse();
    return ElementCode::writeCells(lastFirst) + "l" + std::to_string(level) + getTypeCode();
}

void LinkedCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    level = code.getNumber("l", 1, level);
    links = code.getCells();
}
