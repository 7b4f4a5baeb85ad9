#include "level/model/data/TargetData.h"

#include <algorithm>

#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/data/TargetItemData.h"

TargetData::TargetData() = default;
TargetData::~TargetData() = default;

TargetData* TargetData::create(TargetCfg* cfg) {
    auto* created = new TargetData();
    created->initWithCfg(cfg);
    return engine::finishCreate(created, true);
}

void TargetData::initWithCfg(TargetCfg* value) {
    if (!value) return;
    cfg = value;
    for (const auto& [type, item] : cfg->getAllTargetItemCfg()) items.set(type, TargetItemData::create(item));
}

bool TargetData::canCollect(const ElementData* element) const {
    return std::any_of(items.begin(), items.end(), [&](const auto& entry) {
        return entry.second->canCollect(element);
    });
}

void TargetData::collect(const ElementData* element) {
    for (const auto& entry : items) {
        if (!entry.second->canCollect(element)) continue;
        entry.second->collect(element);
        return;
    }
}

bool TargetData::isFinished(const GameData* game) const {
    return std::all_of(items.begin(), items.end(), [&](const auto& entry) { return entry.second->isFinished(game); });
}

bool TargetData::onlyCarLefted(const GameData* game) const {
    return items.contains(kTargetCar) && std::all_of(items.begin(), items.end(), [&](const auto& entry) {
        return entry.first == kTargetCar || entry.second->isFinished(game);
    });
}
