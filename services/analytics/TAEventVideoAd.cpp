#include "services/analytics/TAEventVideoAd.h"

#include "engine/base/RefPtr.h"

using namespace engine;

TAEventVideoAd* TAEventVideoAd::create(TAVideoAdScene scene, int todayCompleted) {
    return finishCreate(new TAEventVideoAd(scene, todayCompleted), true);
}
