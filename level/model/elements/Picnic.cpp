#include "level/model/elements/Picnic.h"

#include "level/model/elements/ElementCode.h"
#include "level/model/elements/ElementKind.h"

std::string PicnicCfg::getCfgCode() const {
    return "c" + ElementCode::writeTwoDigits(collectOrder) + "n" + ElementCode::writeTwoDigits(targetNum) +
           "w" + ElementCode::writeTwoDigits(width) + "h" + ElementCode::writeTwoDigits(height) +
           "t" + ElementCode::writeTwoDigits(targetType) + getTypeCode();
}

void PicnicCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    targetType = TargetCollectType(code.getNumber("t", 2, targetType));
    width = code.getNumber("w", 2, width);
    height = code.getNumber("h", 2, height);
    targetNum = code.getNumber("n", 2, targetNum);
    collectOrder = code.getNumber("c", 2, collectOrder);
}

std::string PicnicCfg::getTargetFrameName(TargetCollectType type) {
    return "Target/target_" + std::to_string(type) + ".png";
}

void PicnicData::initWithCfg(PicnicCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    targetType = cfg->getTargetType();
    targetNum = cfg->getTargetNum();
    width = cfg->getPicnicWidth();
    height = cfg->getPicnicHeight();
    collectOrder = cfg->getCollectOrder();
}

bool PicnicData::canCollect(const ElementData* element) const { return element && element->isCountedFor(targetType); }

bool PicnicData::canAimed(const ElementData* element) const {
    if (!element || targetType == kTargetNone) return false;
    // Empty nests too: while they stand, a bird that is hit flies there.
    if (targetType == kTargetNestBird && element->getElementType() == kElementNestle) return true;
    return canCollect(element) || (element->hasTrait(kServesCloths) && element->getGoal() == targetType);
}

void PicnicData::collect(const ElementData* element) {
    if (canCollect(element)) ++collected;
}
