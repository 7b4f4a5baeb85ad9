#include "app/tasks/MainTaskPiggyBank.h"

#include "app/buttons/PiggyButton.h"
#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/piggybank/PiggyBankData.h"

bool MainTaskPiggyBank::checkTaskEnable(MainLayerBase* layer) {
    if (!layer || !PiggyBankData::isUnlocked()) return false;
    const PiggyBankData* pig = DataManager::currentUser()->getPiggyBankData();
    return pig->isOpen() && !pig->isSynedItem();
}

void MainTaskPiggyBank::run() {
    MainButtonLayer* buttons = layer ? layer->getMainButtonLayer() : nullptr;
    if (PiggyButton* button = buttons ? buttons->getPiggyButton() : nullptr; button && checkTaskEnable(layer)) {
        PiggyBankData* pig = DataManager::currentUser()->getPiggyBankData();
        button->playCollectJewelAnim();
        layer->playPiggyBankJewelCollectAnim();
        pig->synCollectedNumItem();
        rewardDelay = 0.3f;
        normalDelay = pig->isFull() ? 2.1f : 1.8f;
    }
    complete();
}
