#include "app/buttons/PiggyButton.h"

PiggyButton* PiggyButton::create(const Callback&) { return nullptr; }

void PiggyButton::playCollectJewelAnim() {}
