#include "app/mainscreen/MainButtonLayer.h"

using namespace engine;

MainButtonLayer* MainButtonLayer::create(MainSceneType) { return nullptr; }
MainButtonLayer::~MainButtonLayer() = default;
void MainButtonLayer::notifyNeedRefresh() {}
void MainButtonLayer::notifyPigButtonNeedReset() {}
void MainButtonLayer::showButton() {}
void MainButtonLayer::hideButton() {}
void MainButtonLayer::showPreview(RoomData*) {}
void MainButtonLayer::hidePreview() {}
void MainButtonLayer::refreshRoomButtons(RoomData*, bool) {}
void MainButtonLayer::showProgress() {}
void MainButtonLayer::hideProgress() {}
void MainButtonLayer::showBonusTip(bool) {}
void MainButtonLayer::hideBonusTip() {}
void MainButtonLayer::displayToMainPlayItem() {}
Vec2 MainButtonLayer::getStartPosInWorld() const { return {}; }
Vec2 MainButtonLayer::getSettingsPosInWorld() const { return {}; }
Vec2 MainButtonLayer::getRankButtonPosInWorld() const { return {}; }
Vec2 MainButtonLayer::getPiggyButtonPosInWorld() const { return {}; }
Vec2 MainButtonLayer::getProgressPosInWorld() const { return {}; }
Vec2 MainButtonLayer::getCurrentProgressPosInWorld() const { return {}; }
Vec2 MainButtonLayer::getLeftButtonAreaBottom() const { return {}; }
Vec2 MainButtonLayer::getRightButtonAreaBottom() const { return {}; }

Menu* MainButtonLayer::getMainButtonMenu() const { return nullptr; }
