#include "rooms/screen/BuildMainLayer.h"

#include "rooms/progress/RoomData.h"

BuildMainLayer* BuildMainLayer::create(MainSource, RoomData*) { return nullptr; }

void BuildMainLayer::showGuide(GuideID) {}

void BuildMainLayer::showScenario(ScenarioID) {}

void BuildMainLayer::showBonusBoxAni() {}

void BuildMainLayer::claimBuildBonus() {}
