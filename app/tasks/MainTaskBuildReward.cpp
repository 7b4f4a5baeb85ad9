#include "app/tasks/MainTaskBuildReward.h"

#include "rooms/progress/RoomData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/view/ShowBoxBonusLayer.h"

bool MainTaskBuildReward::checkTaskEnable(MainLayerBase* layer) {
    const auto* screen = dynamic_cast<BuildMainLayer*>(layer);
    return screen && screen->getRoomData() && screen->getRoomData()->currentBonusSlotCanClaim();
}

void MainTaskBuildReward::run() {
    auto* screen = dynamic_cast<BuildMainLayer*>(layer);
    if (!screen) return complete();
    screen->showBonusBoxAni();
    ShowBoxBonusLayer* box = screen->getShowBoxBonusLayer();
    if (!box) return complete();
    box->closedCallback = [this, screen] {
        complete();
        screen->claimBuildBonus();
    };
}
