#include "level/model/elements/Paint.h"

#include "level/model/elements/ElementCode.h"

std::string PaintCfg::getCfgCode() const {
    return "l" + std::to_string(level) + std::to_string(getElementColor()) + getTypeCode();
}

void PaintCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    setElementColor(code.getColor(3, getElementColor()));
    level = code.getNumber("l", 1, level);
}

std::string PaintCfg::getAniSkinName(int color) {
    const std::string name = ElementData::getColorName(ElementColor(color));
    return name.empty() ? "White" : name;
}

PaintData::PaintData() : ElementData(kElementPaint) {
    setElementColor(kElementColorNone);
    setCanClearByNearMatch(true);
}

void PaintData::initWithCfg(PaintCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    level = cfg->getPaintLevel();
}

std::string PaintData::getFrameName(ElementColor color, int level) {
    return "GameElement/Paint/paint_" + std::to_string(color) + "_" + std::to_string(level) + ".png";
}

bool PaintData::isHitByColor(ElementColor color) const {
    const ElementColor own = getElementColor();
    return own == kElementColorNone || own == color;
}

int PaintData::getMaxedTargeted() const {
    if (level == 3 && !isIdleOrHit()) return 0;
    const int hitForColor = getElementColor() == kElementColorNone ? 1 : 0;
    return 4 - level + hitForColor;
}
