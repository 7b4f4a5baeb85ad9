#include "services/analytics/TAEventDiamonds.h"

#include "engine/base/RefPtr.h"

using namespace engine;

TAEventDiamonds* TAEventDiamonds::create(TADiamondConsume scene, int jewels) {
    return finishCreate(new TAEventDiamonds(scene, jewels), true);
}

TAEventDiamonds* TAEventDiamonds::create(TADiamondBonus scene, int jewels) {
    return finishCreate(new TAEventDiamonds(scene, jewels), true);
}
