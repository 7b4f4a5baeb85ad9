#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "level/model/elements/ElementTypes.h"

class ElementData;
class GameData;
class TargetCfg;
class TargetItemData;

// The goals of one play of a level: one item for each kind of piece to collect.
class TargetData : public engine::Ref {
public:
    static TargetData* create(TargetCfg* cfg);                  // no goals when `cfg` is null
    TargetData();
    ~TargetData() override;
    void initWithCfg(TargetCfg* cfg);

    const engine::Map<TargetCollectType, TargetItemData*>& getAllTargetItems() const { return items; }
    TargetItemData* getTargetItem(TargetCollectType type) const { return items.at(type); }      // null for none

    bool canCollect(const ElementData* element) const;
    void collect(const ElementData* element);                   // counts for the first goal that takes it
    bool isFinished(const GameData* game) const;
    bool onlyCarLefted(const GameData* game) const;             // all goals but the cars are finished

private:
    engine::RefPtr<TargetCfg> cfg;
    engine::Map<TargetCollectType, TargetItemData*> items;
};
