#pragma once

#include "level/model/elements/CellList.h"
#include "level/model/elements/ElementCfg.h"

// A piece that is tied to neighbours of its own kind: "0404|0402|l113" is a tie of level 1 with links to two cells.
// Links are written in reverse order.
class LinkedCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    const CellList& getAllLinkedPos() const { return links; }
    void addLinkedTilePos(int row, int col) { links.appendOnce(row, col); }
    void removeLinkedTilePos(int row, int col) { links.removeCell(row, col); }

protected:
    int level = 5;

private:
    CellList links;
};
