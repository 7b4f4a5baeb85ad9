#include "level/model/elements/ElementDataCreator.h"

#include "level/model/elements/Candy.h"
#include "level/model/elements/ElementKind.h"

ElementDataCreator* ElementDataCreator::sharedInstance() {
    static ElementDataCreator instance;
    return &instance;
}

ElementData* ElementDataCreator::createElementData(ElementCfg* cfg) {
    const ElementKind* kind = cfg ? ElementKind::find(cfg->getElementType()) : nullptr;
    if (!kind || !kind->createCfg) return nullptr;

    CandyData* recycled = cfg->getElementType() == kElementCandy ? takeRecycledCandy() : nullptr;
    if (!recycled) return kind->createData(cfg);
    recycled->initWithCfg(dynamic_cast<CandyCfg*>(cfg));
    return recycled;
}

ElementData* ElementDataCreator::createElementData(ElementType type) {
    CandyData* recycled = type == kElementCandy ? takeRecycledCandy() : nullptr;
    if (recycled) return recycled;
    const ElementKind* kind = ElementKind::find(type);
    return kind ? kind->createData(nullptr) : nullptr;
}

void ElementDataCreator::recycleCandy(CandyData* candy) {
    if (candy) recycledCandies.push_back(candy);
}

CandyData* ElementDataCreator::takeRecycledCandy() {
    if (recycledCandies.empty()) return nullptr;
    CandyData* candy = recycledCandies.back();
    engine::keepForThisFrame(candy);
    recycledCandies.pop_back();
    return candy;
}
