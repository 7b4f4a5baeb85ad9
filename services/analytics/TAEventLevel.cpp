#include "services/analytics/TAEventLevel.h"

#include "engine/base/RefPtr.h"

using namespace engine;

TAEventLevel* TAEventLevel::create(TALevelType levelType, int levelID) {
    return finishCreate(new TAEventLevel(levelType, levelID), true);
}

void TAEventLevel::playOnDisplay(bool free) {
    ++playOnOffers;
    if (free) ++freePlayOnOffers;
}
