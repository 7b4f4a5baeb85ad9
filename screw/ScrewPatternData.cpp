#include "screw/ScrewPatternData.h"

#include "engine/base/RefPtr.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewTilePos.h"

using namespace engine;

// What all planks have

ScrewPatternData::ScrewPatternData() = default;
ScrewPatternData::~ScrewPatternData() = default;

template <class Pattern>
void ScrewPatternData::copyFrom(Pattern* pattern) {
    if (!pattern) return;
    row = pattern->getRow();
    col = pattern->getCol();
    floor = pattern->getFloor();
    color = pattern->getScrewPatternColor();
    patternTypeCfg = patternType = pattern->getPatternType();
    for (const ScrewTilePos* hole : pattern->getAllScrewHoles()) {
        screwHoles.add(ScrewTilePos::create(hole->getRow(), hole->getCol()));
    }
}

void ScrewPatternData::initWithCfg(ScrewPatternCfg* cfg) { copyFrom(cfg); }
void ScrewPatternData::initWithData(ScrewPatternData* other) { copyFrom(other); }

std::string ScrewPatternData::getFrameName(const char* picture) const {
    return "ScrewPattern" + std::to_string(getScrewPatternColor()) + picture;
}

// The shapes

// `from` is a configuration or another plank: both have the same getters.

static void copyMeasures(ScrewStickData* to, const auto* from) {
    to->setLeftLength(from->getLeftLength());
    to->setRightLength(from->getRightLength());
    to->setUpHeight(from->getUpHeight());
    to->setDownHeight(from->getDownHeight());
    to->setEndRow(from->getEndRow());
    to->setEndCol(from->getEndCol());
}

static void copyMeasures(ScrewSquareData* to, const auto* from) {
    to->setEdgeLength(from->getEdgeLength());
    to->setSquareRotation(from->getSquareRotation());
}

static void copyMeasures(ScrewCircleData* to, const auto* from) { to->setDiameter(from->getDiameter()); }
static void copyMeasures(ScrewCrossData* to, const auto* from) { to->setCrossRotation(from->getCrossRotation()); }
static void copyMeasures(ScrewLFormData* to, const auto* from) { to->setLFormRotation(from->getLFormRotation()); }

template <class Shape, class Cfg>
void ScrewShapeData<Shape, Cfg>::initWithCfg(Cfg* cfg) {
    ScrewPatternData::initWithCfg(cfg);
    if (cfg) copyMeasures(static_cast<Shape*>(this), cfg);
}

template <class Shape, class Cfg>
void ScrewShapeData<Shape, Cfg>::initWithData(Shape* other) {
    ScrewPatternData::initWithData(other);
    if (other) copyMeasures(static_cast<Shape*>(this), other);
}

template <class Shape, class Cfg>
Shape* ScrewShapeData<Shape, Cfg>::create(Cfg* cfg) {
    auto* created = new Shape();
    created->initWithCfg(cfg);
    return finishCreate(created, true);
}

template <class Shape, class Cfg>
Shape* ScrewShapeData<Shape, Cfg>::create(Shape* other) {
    auto* created = new Shape();
    created->initWithData(other);
    return finishCreate(created, true);
}

template class ScrewShapeData<ScrewStickData, ScrewStickCfg>;
template class ScrewShapeData<ScrewSquareData, ScrewSquareCfg>;
template class ScrewShapeData<ScrewCircleData, ScrewCircleCfg>;
template class ScrewShapeData<ScrewCrossData, ScrewCrossCfg>;
template class ScrewShapeData<ScrewLFormData, ScrewLFormCfg>;

// Copying a plank as its own shape

template <class Shape, class Cfg>
static Shape* copyAs(ScrewPatternCfg* cfg) {
    auto* shape = dynamic_cast<Cfg*>(cfg);
    return shape ? Shape::create(shape) : nullptr;
}

template <class Shape, class Cfg>
static Shape* copyAs(ScrewPatternData* other) {
    auto* shape = dynamic_cast<Shape*>(other);
    return shape ? Shape::create(shape) : nullptr;
}

static ScrewPatternData* copyByType(auto* pattern) {
    if (!pattern) return nullptr;
    switch (pattern->getPatternType()) {
        case kScrewPatternStick: return copyAs<ScrewStickData, ScrewStickCfg>(pattern);
        case kScrewPatternSquare: return copyAs<ScrewSquareData, ScrewSquareCfg>(pattern);
        case kScrewPatternCircle: return copyAs<ScrewCircleData, ScrewCircleCfg>(pattern);
        case kScrewPatternCross: return copyAs<ScrewCrossData, ScrewCrossCfg>(pattern);
        case kScrewPatternLForm: return copyAs<ScrewLFormData, ScrewLFormCfg>(pattern);
        default: return nullptr;
    }
}

ScrewPatternData* ScrewPatternDataCreator::createScrewPatternData(ScrewPatternCfg* cfg) { return copyByType(cfg); }
ScrewPatternData* ScrewPatternDataCreator::createScrewPatternData(ScrewPatternData* data) { return copyByType(data); }
