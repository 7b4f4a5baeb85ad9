#pragma once

#include "engine/base/Ref.h"
#include "level/model/config/LevelTypes.h"
#include "level/model/elements/ElementTypes.h"

class ElementData;
class GameData;
class TargetItemCfg;

// One goal of a play, and how many pieces have been collected for it.
class TargetItemData : public engine::Ref {
public:
    static TargetItemData* create(TargetItemCfg* cfg);          // one red candy when `cfg` is null
    void initWithCfg(TargetItemCfg* cfg);

    virtual int getCurrentCollectedNum() const { return collected; }
    virtual void setCurrentCollectedNum(int value) { collected = value; }
    virtual int getTargetCollectedNum() const { return wanted; }
    virtual void setTargetCollectedNum(int value) { wanted = value; }
    virtual TargetCollectType getTargetCollectType() const { return collectType; }
    virtual void setTargetCollectType(TargetCollectType value) { collectType = value; }
    virtual TargetFinishType getTargetFinishType() const { return finishType; }
    virtual void setTargetFinishType(TargetFinishType value) { finishType = value; }

    bool canCollect(const ElementData* element) const;
    void collect(const ElementData* element);                   // ignores a piece that doesn't count for this goal
    bool isFinished(const GameData* game) const;
    int getLeftNum() const;                                     // never below 0

private:
    bool isLeft(const ElementData* element) const;

    int collected = 0;
    int wanted = 1;
    TargetCollectType collectType = TargetCollectType(1);
    TargetFinishType finishType = kTargetFinishCollected;
};
