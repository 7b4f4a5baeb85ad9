#pragma once

#include "engine/base/Ref.h"
#include "services/analytics/TATypes.h"

// One rewarded video that was watched to its reward.
class TAEventVideoAd : public engine::Ref {
public:
    // `todayCompleted`: the videos of this kind today, this one included.
    TAEventVideoAd(TAVideoAdScene scene, int todayCompleted) : scene(scene), todayCompleted(todayCompleted) {}
    static TAEventVideoAd* create(TAVideoAdScene scene, int todayCompleted);

    virtual TAVideoAdScene getVideoScene() { return scene; }
    virtual int getTodayCompleted() { return todayCompleted; }
    virtual TALevelType getLevelType() { return levelType; }
    virtual void setLevelType(TALevelType type) { levelType = type; }

private:
    TAVideoAdScene scene;
    int todayCompleted;
    TALevelType levelType = kTALevelNone;
};
