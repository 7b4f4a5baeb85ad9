#include "level/model/data/Booster.h"

#include "services/save/PropData.h"

Booster::Booster(PropData* prop) : prop(prop) {}
Booster::~Booster() = default;

bool Booster::doConsume() {
    if (!isConsumable || !isUsed) return false;
    isConsumable = false;
    if (prop) prop->use();
    return true;
}
