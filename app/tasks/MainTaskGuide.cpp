#include "app/tasks/MainTaskGuide.h"

#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

static int getLevel() { return DataManager::currentUser()->getUnlockLevel(); }

bool MainTaskGuide::checkTaskEnable(MainLayerBase* layer) { return layer && (getLevel() == 1 || getLevel() == 2); }

bool MainTaskGuide::isExitClearAllTasks() { return getType() == kTaskFirstGuide && getLevel() == 1; }

GuideID MainTaskGuide::chooseGuide() const {
    if (getType() == kTaskFirstGuide) return getLevel() == 1 ? kTutorialStart : 0;
    if (getType() == kTaskLevelGuide) return getLevel() == 2 ? kTutorialStartAgain : 0;
    const RoomData* room = dynamic_cast<BuildMainLayer*>(layer)->getRoomData();
    const SlotData* slot = room && room->getID() == 1 ? room->getSlot(1) : nullptr;
    const bool canBuy = slot && !slot->isActive()
                     && DataManager::currentUser()->getCoinData()->getCoinsReal() >= slot->getPrice();
    return canBuy ? kTutorialFurnish : 0;
}

void MainTaskGuide::run() {
    auto* screen = dynamic_cast<BuildMainLayer*>(layer);
    const GuideID guide = screen ? chooseGuide() : 0;
    if (!guide) return complete();
    waitsForLevelDialog = getType() == kTaskLevelGuide;
    if (!waitsForLevelDialog) screen->guideDidEndCallback = [this](GuideID) { complete(); };
    screen->showGuide(guide);
    if (waitsForLevelDialog && !screen->getGuideLayer()) complete();
}

void MainTaskGuide::onMainLayerLevelBeginDidDismiss() {
    if (waitsForLevelDialog) complete();
}

void MainTaskGuide::complete() {
    waitsForLevelDialog = false;
    if (auto* screen = dynamic_cast<BuildMainLayer*>(layer)) screen->guideDidEndCallback = nullptr;
    MainTaskBase::complete();
}
