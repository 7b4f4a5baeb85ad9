#pragma once

#include "engine/base/Map.h"
#include "level/model/elements/ElementTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class TargetItemCfg;

// The goals of a level, or what must be collected to leave a checkpoint: one item for each kind of piece to collect.
class TargetCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyTargetItem = "a";

    static TargetCfg* create(lumaro2d::LMDictionary* dictionary);
    TargetCfg();
    ~TargetCfg() override;
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* createCfgDic() const;

    const engine::Map<TargetCollectType, TargetItemCfg*>& getAllTargetItemCfg() const { return items; }
    TargetItemCfg* getTargetItemCfg(TargetCollectType type) const { return items.at(type); }        // null for none

    void addTargetItemCfg(TargetCollectType type);                          // adds a goal of one piece
    void removeTargetItemCfg(TargetCollectType type);

private:
    engine::Map<TargetCollectType, TargetItemCfg*> items;
};
