#include "level/model/elements/Perfume.h"

#include "level/model/elements/ElementCode.h"

int PerfumeShape::getAspectRatio(PerfumeAspect aspect) {
    return aspect == kPerfumeAspect2 || aspect == kPerfumeAspect3 ? aspect : 1;
}

CellBlock PerfumeShape::getBlock(int row, int col) const {
    const int length = multiples * getAspectRatio(aspect);
    switch (rotate) {
        case kPerfumeRotate0:
        case kPerfumeRotate180: return {row, col, length, multiples};
        case kPerfumeRotate90:
        case kPerfumeRotate270: return {row, col, multiples, length};
        default: return {row, col, 0, 0};
    }
}

std::string PerfumeCfg::getCfgCode() const {
    return std::to_string(getRandom()) + std::to_string(getMultiples()) + std::to_string(getRotate()) +
           std::to_string(getAspect()) + getTypeCode();
}

void PerfumeCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    setAspect(PerfumeAspect(code.getDigit(3, getAspect())));
    setRotate(PerfumeRotate(code.getDigit(4, getRotate())));
    setMultiples(code.getDigit(5, getMultiples()));
    setRandom(code.getDigit(6, getRandom()) != 0);
}

void PerfumeData::initWithCfg(PerfumeCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    PerfumeShape::operator=(*cfg);
}
