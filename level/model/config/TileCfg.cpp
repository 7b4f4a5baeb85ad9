#include "level/model/config/TileCfg.h"

#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/elements/ElementCode.h"

TileCfg::TileCfg() : TileTraits(kTileNone) {}
TileCfg::~TileCfg() = default;

TileCfg* TileCfg::create() { return engine::finishCreate(new TileCfg(), true); }

void TileCfg::initWithCode(const std::string& text) {
    if (text.empty()) return;
    const ElementCode code(text);
    const int type = code.getDigit(1, kTileNone);
    setTileType(TileType(ElementCode::limit(type, kTileNone, kTileOrdinary, kTileNone)));
    if (text.size() == 1) return;                   // most codes have nothing but the type

    const int out = code.getNumber("o", 1, getOutDirection());
    const int convey = code.getNumber("ct", 1, getConveyType());
    setOutDirection(Direction(ElementCode::limit(out, kDirectionNone, kDirectionRight, kDirectionDown)));
    setConveyType(ConveyType(ElementCode::limit(convey, kConveyNone, kConveyLeft, kConveyNone)));
    enterTileRow = code.getNumber("er", 2, enterTileRow);
    enterTileCol = code.getNumber("ec", 2, enterTileCol);
    exitTileRow = code.getNumber("xr", 2, exitTileRow);
    exitTileCol = code.getNumber("xc", 2, exitTileCol);
    setEnterConveyTileRow(code.getNumber("vr", 2, getEnterConveyTileRow()));
    setEnterConveyTileCol(code.getNumber("vc", 2, getEnterConveyTileCol()));
    setExitConveyTileRow(code.getNumber("tr", 2, getExitConveyTileRow()));
    setExitConveyTileCol(code.getNumber("tc", 2, getExitConveyTileCol()));
    setShowSpecialRepair(code.getNumber("sp", 1, getShowSpecialRepair()) != 0);
    setRefreshable(code.getNumber("ra", 1, getRefreshable()) != 0);
}

// Empty when the level names no such cell.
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
