#include "level/model/elements/GasCan.h"

#include <algorithm>

#include "level/model/elements/ElementCode.h"

std::string GasCanCfg::getCfgCode() const { return "c" + colors + "g" + std::to_string(type) + getTypeCode(); }

void GasCanCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    type = GasCanType(ElementCode(text).getNumber("g", 1, type));

    const size_t start = text.find('c');
    if (start == std::string::npos) return;
    const size_t end = std::min(text.find('g', start), text.size());
    const std::string pieces = ElementCode::keepColors(text.substr(start + 1, end - start - 1));
    if (!pieces.empty()) colors = pieces;
}

void GasCanData::initWithCfg(GasCanCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    type = cfg->getGasCanType();
    colors = cfg->getColorSeq();
}

int GasCanData::getColorPieceCount() const {
    return static_cast<int>(colors.size() - std::count(colors.begin(), colors.end(), '0'));
}

bool GasCanData::canClearByColor(ElementColor color) const {
    return color >= kElementColorRed && color <= kElementColorPurple &&
           colors.find(static_cast<char>('0' + color)) != std::string::npos;
}

int GasCanData::clearByColor(ElementColor color) {
    const size_t piece = color <= kElementColorNone ? colors.find_first_not_of('0')
                                                    : colors.find(static_cast<char>('0' + color));
    if (piece == std::string::npos) return -1;
    justClearColor = ElementColor(colors[piece] - '0');
    justClearIndex = static_cast<int>(piece);
    colors[piece] = '0';
    return justClearIndex;
}

void GasCanData::initRandomColorPiece(const std::function<ElementColor()>& drawColor) {
    for (char& piece : colors) {
        if (piece == '0') piece = static_cast<char>('0' + (drawColor ? drawColor() : kElementColorRed));
    }
}
