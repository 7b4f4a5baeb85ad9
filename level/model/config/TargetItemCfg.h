#pragma once

#include "engine/base/Ref.h"
#include "level/model/config/LevelTypes.h"
#include "level/model/elements/ElementTypes.h"

namespace lumaro2d {
class LMDictionary;
}

// One goal of a level, or of a checkpoint.
class TargetItemCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyTargetItemCollectTargetNum = "a";
    static constexpr const char* kCfgKeyTargetItemFinishType = "b";
    static constexpr const char* kCfgKeyTargetItemCollectType = "c";

    static TargetItemCfg* create(lumaro2d::LMDictionary* dictionary);      // one red candy when `dictionary` is null
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* createCfgDic() const;

    virtual int getCollectTargetNum() const { return collectTargetNum; }
    virtual void setCollectTargetNum(int value) { collectTargetNum = value; }
    virtual TargetCollectType getCollectType() const { return collectType; }
    virtual void setCollectType(TargetCollectType value) { collectType = value; }
    virtual TargetFinishType getFinishType() const { return finishType; }
    virtual void setFinishType(TargetFinishType value) { finishType = value; }

private:
    int collectTargetNum = 1;
    TargetCollectType collectType = TargetCollectType(1);
    TargetFinishType finishType = kTargetFinishCollected;
};
