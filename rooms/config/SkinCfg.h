#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}
class SkinItemCfg;

// How a skin is obtained.
enum SkinGetType : int {
    kSkinFree = 0,
    kSkinDelivered = 1,                             // for jewels or a video
};

// One style that a slot can take, made of one or more pictures.
class SkinCfg : public engine::Ref {
public:
    explicit SkinCfg(lumaro2d::LMDictionary* dictionary);
    ~SkinCfg() override;
    lumaro2d::LMDictionary* getCfgDic() const;

    int getID() const { return id; }
    SkinGetType getGetType() const { return howToGet; }
    int getConditionNum() const { return conditionNum; }        // how often it has to be delivered

    const engine::Map<int, SkinItemCfg*>& getSkinItemCfgs() const { return items; }
    SkinItemCfg* getSkinItem(int itemID) const { return items.at(itemID); }     // null when absent
    SkinItemCfg* getMajorSkinItem() const;                      // may be null
    engine::Map<int, SkinItemCfg*> getMinorSkinItemCfgs() const;

private:
    int id = 0;
    SkinGetType howToGet = kSkinFree;
    int conditionNum = 0;
    engine::Map<int, SkinItemCfg*> items;
};
