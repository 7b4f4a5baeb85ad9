#include "level/model/config/TileCfg.h"

#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/elements/ElementCode.h"

TileCfg::TileCfg() = default;
TileCfg::~TileCfg() = default;

TileCfg* TileCfg::create() { return engine::finishCreate(new TileCfg(), true); }

void TileCfg::initWithCode(const std::string& text) {
    if (text.empty()) return;
    const ElementCode code(text);
    type = TileType(ElementCode::limit(code.getDigit(1, kTileNone), kTileNone, kTileOrdinary, kTileNone));
    outDirection = Direction(ElementCode::limit(code.getNumber("o", 1, outDirection), kDirectionNone, kDirectionRight,
                                                kDirectionDown));
    enterTileRow = code.getNumber("er", 2, enterTileRow);
    enterTileCol = code.getNumber("ec", 2, enterTileCol);
    exitTileRow = code.getNumber("xr", 2, exitTileRow);
    exitTileCol = code.getNumber("xc", 2, exitTileCol);
    conveyType = ConveyType(ElementCode::limit(code.getNumber("ct", 1, conveyType), kConveyNone, kConveyLeft, kConveyNone));
    enterConveyTileRow = code.getNumber("vr", 2, enterConveyTileRow);
    enterConveyTileCol = code.getNumber("vc", 2, enterConveyTileCol);
    exitConveyTileRow = code.getNumber("tr", 2, exitConveyTileRow);
    exitConveyTileCol = code.getNumber("tc", 2, exitConveyTileCol);
    showSpecialRepair = code.getNumber("sp", 1, showSpecialRepair) != 0;
    refreshable = code.getNumber("ra", 1, refreshable) != 0;
}

// Nothing when there is no such cell.
static std::string writeCell(const char* rowMarker, int row, const char* colMarker, int col) {
    if (row == -1 && col == -1) return "";
    return rowMarker + ElementCode::writeTwoDigits(row) + colMarker + ElementCode::writeTwoDigits(col);
}

std::string TileCfg::getCfgCode() const {
    if (getTileType() == kTileNone) return "0";
    std::string code;
    if (!getRefreshable()) code += "ra0";
    if (!getShowSpecialRepair()) code += "sp0";
    code += writeCell("tr", getExitConveyTileRow(), "tc", getExitConveyTileCol());
    code += writeCell("vr", getEnterConveyTileRow(), "vc", getEnterConveyTileCol());
    if (getConveyType() != kConveyNone) code += "ct" + std::to_string(getConveyType());
    code += writeCell("xr", getExitTileRow(), "xc", getExitTileCol());
    code += writeCell("er", getEnterTileRow(), "ec", getEnterTileCol());
    if (getOutDirection() != kDirectionDown) code += "o" + std::to_string(getOutDirection());
    return code + std::to_string(getTileType());
}

void TileCfg::setSpecialRepairCfg(SpecialRepairCfg* value) { specialRepair = value; }

bool TileCfg::hasPortal() const {
    return getEnterTileRow() != -1 || getEnterTileCol() != -1 || getExitTileRow() != -1 || getExitTileCol() != -1;
}
