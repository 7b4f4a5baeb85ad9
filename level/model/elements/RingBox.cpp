#include "level/model/elements/RingBox.h"

#include "level/model/elements/ElementCfgCreator.h"
#include "level/model/elements/ElementCode.h"
#include "level/model/elements/ElementDataCreator.h"

std::string RingBoxCfg::getCfgCode() const {
    const std::string own = std::to_string(isBarrier) + std::to_string(hasRing) + std::to_string(level) + getTypeCode();
    return inside ? inside->getCfgCode() + "|" + own : own;
}

void RingBoxCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);

    // The code of the piece inside may contain '|' too, so the last one separates the two codes.
    const size_t ownStart = text.rfind('|');
    if (ownStart != std::string::npos) inside = ElementCfgCreator::createElementCfg(text.substr(0, ownStart));

    const ElementCode code(text);
    level = code.getDigit(3, level);
    hasRing = code.getDigit(4, hasRing) != 0;
    isBarrier = code.getDigit(5, isBarrier) != 0;
}

RingBoxData::RingBoxData() : ElementData(kElementRingBox) {
    setCanClearByNear(true);
    setCanClearByNearMatch(true);
}

void RingBoxData::initWithCfg(RingBoxCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    isBarrier = cfg->getIsBarrier();
    level = cfg->getRingBoxLevel();
    hasRing = cfg->getHasRing();
    if (ElementCfg* insideCfg = cfg->getElementInside()) {
        inside = ElementDataCreator::sharedInstance()->createElementData(insideCfg);
    }
    if (inside) {                                               // its configuration has no cell of its own
        inside->setRow(getRow());
        inside->setCol(getCol());
    }
    if (isBarrier) takeAbilitiesOfInside();
}

void RingBoxData::takeAbilitiesOfInside() {
    const ElementType type = inside ? inside->getElementType() : kElementNone;
    setCanExchange(false);
    setCanClearByNear(false);
    setCanClearByNearMatch(type == kElementTyre || type == kElementChampagne);
    setCanBeMatched(type == kElementCandy || type == kElementFirework);
}

std::string RingBoxData::getFrameName() const {
    return isBarrier ? "GameElement/Barrier/barrier_" + std::to_string(level) + ".png" : "";
}

std::string RingBoxData::getCollectFrameName() const {
    return isBarrier ? "Target/target_18.png" : "GameElement/RingBox/ring.png";
}

TargetCollectType RingBoxData::getGoal() const {
    if (hasRing) return kTargetRing;
    return isBarrier ? kTargetBarrier : kTargetNone;
}

ElementMatchType RingBoxData::getMatchType() const {
    return isBarrier && inside ? inside->getMatchType() : ElementData::getMatchType();
}
