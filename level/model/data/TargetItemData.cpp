#include "level/model/data/TargetItemData.h"

#include <algorithm>

#include "engine/base/RefPtr.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/elements/ElementData.h"

TargetItemData* TargetItemData::create(TargetItemCfg* cfg) {
    auto* created = new TargetItemData();
    created->initWithCfg(cfg);
    return engine::finishCreate(created, true);
}

void TargetItemData::initWithCfg(TargetItemCfg* cfg) {
    if (!cfg) return;
    wanted = cfg->getCollectTargetNum();
    collectType = cfg->getCollectType();
    finishType = cfg->getFinishType();
}

bool TargetItemData::canCollect(const ElementData* element) const {
    return element && element->isCountedFor(collectType);
}

void TargetItemData::collect(const ElementData* element) {
    if (finishType == kTargetFinishCollected && canCollect(element)) ++collected;
}

bool TargetItemData::isLeft(const ElementData* element) const {
    return collectType == kTargetLock ? element->isLock() : element->getGoal() == collectType;
}

bool TargetItemData::isFinished(const GameData* game) const {
    if (finishType != kTargetFinishNoneLeft) return collected >= wanted;
    const GamePageData* page = game ? game->getCurrentGamePageData() : nullptr;
    if (!page) return false;
    for (const auto& layerEntry : page->getAllElementDataDic()) {
        const ElementsLayerData* layer = layerEntry.second;
        for (const auto& entry : layer->getAllElementDataDic()) {
            const ElementData* element = entry.second;
            if (isLeft(element) && layer->InCurArea(element->getRow(), element->getCol())) {
                return false;
            }
        }
    }
    return true;
}

int TargetItemData::getLeftNum() const { return std::max(wanted - collected, 0); }
