#include "screw/ScrewPatternCfg.h"

#include "level/model/config/LevelRecords.h"
#include "screw/ScrewTilePos.h"

using namespace engine;
using namespace lumaro2d;

// What all planks have

ScrewPatternCfg::ScrewPatternCfg(ScrewPatternType type) : patternType(type) {}
ScrewPatternCfg::~ScrewPatternCfg() = default;

void ScrewPatternCfg::initWithDic(LMDictionary* dictionary) {
    row = readLevelNumber(dictionary, kCfgScrewPatternRow);
    col = readLevelNumber(dictionary, kCfgScrewPatternCol);
    patternType = ScrewPatternType(readLevelNumber(dictionary, kCfgScrewPatternType));
    color = readLevelNumber(dictionary, kCfgScrewPatternColor);
    floor = readLevelNumber(dictionary, kCfgScrewPatternFloor);

    const auto* keys = LMDictionary::tryToGetArrayValue(dictionary, kCfgScrewPatternHoles);
    if (!keys) return;
    for (Ref* element : *keys) {
        const auto* text = dynamic_cast<LMString*>(element);
        if (!text) continue;
        const Vec2 cell = ScrewGameKey::getRowCol(text->intValue());
        screwHoles.add(ScrewTilePos::create(static_cast<int>(cell.x), static_cast<int>(cell.y)));
    }
}

LMDictionary* ScrewPatternCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgScrewPatternRow, row);
    writeLevelNumber(dictionary, kCfgScrewPatternCol, col);
    writeLevelNumber(dictionary, kCfgScrewPatternType, patternType);
    writeLevelNumber(dictionary, kCfgScrewPatternColor, color);
    writeLevelNumber(dictionary, kCfgScrewPatternFloor, floor);
    if (screwHoles.empty()) return dictionary;

    auto* keys = LMArray::create();
    for (const ScrewTilePos* hole : screwHoles) {
        keys->add(LMString::create(std::to_string(ScrewGameKey::getKey(hole->getRow(), hole->getCol()))));
    }
    dictionary->set(keys, kCfgScrewPatternHoles);
    return dictionary;
}

// Without a dictionary, the shape keeps its default measures.
template <class Shape>
static Shape* createShape(LMDictionary* dictionary) {
    auto* shape = new Shape();
    if (dictionary) shape->initWithDic(dictionary);
    return finishCreate(shape, true);
}

// The shapes

ScrewStickCfg* ScrewStickCfg::create(LMDictionary* dictionary) { return createShape<ScrewStickCfg>(dictionary); }

void ScrewStickCfg::initWithDic(LMDictionary* dictionary) {
    ScrewPatternCfg::initWithDic(dictionary);
    leftLength = readLevelNumber(dictionary, kCfgScrewStickLeftLength);
    rightLength = readLevelNumber(dictionary, kCfgScrewStickRightLength);
    endRow = readLevelNumber(dictionary, kCfgScrewStickEndRow);
    endCol = readLevelNumber(dictionary, kCfgScrewStickEndCol);
    upHeight = readLevelNumber(dictionary, kCfgScrewStickUpHeight);
    downHeight = readLevelNumber(dictionary, kCfgScrewStickDownHeight);
}

LMDictionary* ScrewStickCfg::createCfgDic() const {
    auto* dictionary = ScrewPatternCfg::createCfgDic();
    writeLevelNumber(dictionary, kCfgScrewStickLeftLength, leftLength);
    writeLevelNumber(dictionary, kCfgScrewStickRightLength, rightLength);
    writeLevelNumber(dictionary, kCfgScrewStickEndRow, endRow);
    writeLevelNumber(dictionary, kCfgScrewStickEndCol, endCol);
    writeLevelNumber(dictionary, kCfgScrewStickUpHeight, upHeight);
    writeLevelNumber(dictionary, kCfgScrewStickDownHeight, downHeight);
    return dictionary;
}

ScrewSquareCfg* ScrewSquareCfg::create(LMDictionary* dictionary) { return createShape<ScrewSquareCfg>(dictionary); }

void ScrewSquareCfg::initWithDic(LMDictionary* dictionary) {
    ScrewPatternCfg::initWithDic(dictionary);
    edgeLength = readLevelNumber(dictionary, kCfgScrewSquareEdgeLength);
    rotation = readLevelNumber(dictionary, kCfgScrewSquareRotation);
}

LMDictionary* ScrewSquareCfg::createCfgDic() const {
    auto* dictionary = ScrewPatternCfg::createCfgDic();
    writeLevelNumber(dictionary, kCfgScrewSquareEdgeLength, edgeLength);
    writeLevelNumber(dictionary, kCfgScrewSquareRotation, rotation);
    return dictionary;
}

ScrewCircleCfg* ScrewCircleCfg::create(LMDictionary* dictionary) { return createShape<ScrewCircleCfg>(dictionary); }

void ScrewCircleCfg::initWithDic(LMDictionary* dictionary) {
    ScrewPatternCfg::initWithDic(dictionary);
    diameter = readLevelNumber(dictionary, kCfgScrewCircleDiameter);
}

LMDictionary* ScrewCircleCfg::createCfgDic() const {
    auto* dictionary = ScrewPatternCfg::createCfgDic();
    writeLevelNumber(dictionary, kCfgScrewCircleDiameter, diameter);
    return dictionary;
}

ScrewCrossCfg* ScrewCrossCfg::create(LMDictionary* dictionary) { return createShape<ScrewCrossCfg>(dictionary); }

void ScrewCrossCfg::initWithDic(LMDictionary* dictionary) {
    ScrewPatternCfg::initWithDic(dictionary);
    rotation = readLevelNumber(dictionary, kCfgScrewCrossRotation);
}

LMDictionary* ScrewCrossCfg::createCfgDic() const {
    auto* dictionary = ScrewPatternCfg::createCfgDic();
    writeLevelNumber(dictionary, kCfgScrewCrossRotation, rotation);
    return dictionary;
}

ScrewLFormCfg* ScrewLFormCfg::create(LMDictionary* dictionary) { return createShape<ScrewLFormCfg>(dictionary); }

void ScrewLFormCfg::initWithDic(LMDictionary* dictionary) {
    ScrewPatternCfg::initWithDic(dictionary);
    rotation = readLevelNumber(dictionary, kCfgScrewLFormRotation);
}

LMDictionary* ScrewLFormCfg::createCfgDic() const {
    auto* dictionary = ScrewPatternCfg::createCfgDic();
    writeLevelNumber(dictionary, kCfgScrewLFormRotation, rotation);
    return dictionary;
}

ScrewPatternCfg* ScrewPatternCfgCreator::createScrewPatternCfg(LMDictionary* dictionary) {
    switch (ScrewPatternType(readLevelNumber(dictionary, ScrewPatternCfg::kCfgScrewPatternType))) {
        case kScrewPatternStick: return ScrewStickCfg::create(dictionary);
        case kScrewPatternSquare: return ScrewSquareCfg::create(dictionary);
        case kScrewPatternCircle: return ScrewCircleCfg::create(dictionary);
        case kScrewPatternCross: return ScrewCrossCfg::create(dictionary);
        case kScrewPatternLForm: return ScrewLFormCfg::create(dictionary);
        default: return nullptr;
    }
}
