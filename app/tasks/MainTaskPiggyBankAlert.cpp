#include "app/tasks/MainTaskPiggyBankAlert.h"

#include <utility>

#include "engine/actions/Call.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"

using namespace engine;
using namespace lumaro2d;

bool MainTaskPiggyBankAlert::checkTaskEnable(MainLayerBase* layer) {
    return layer && PiggyBankData::isUnlocked() && DataManager::currentUser()->getPiggyBankData()->shouldAutoPopup();
}

MainTaskPiggyBankAlert::MainTaskPiggyBankAlert(MainLayerBase* layer, Completed completed)
    : MainTaskDialog(kTaskPiggyBankAlert, layer, std::move(completed)) {}

MainTaskPiggyBankAlert::~MainTaskPiggyBankAlert() { MainTaskPiggyBankAlert::clear(); }

void MainTaskPiggyBankAlert::run() {
    if (!checkTaskEnable(layer)) return complete();
    PiggyBankAlert* alert = PiggyBankAlert::create();
    if (alert) alert->purchaseCallback = [this](LMAlertBase*, PiggyBankOpenAlert* next) { follow(next); };
    if (open(alert)) DataManager::currentUser()->getPiggyBankData()->didAutoPopup();
}

// After a purchase the task ends with the second dialog, `next`, or with the first one if `next` is null.
void MainTaskPiggyBankAlert::follow(PiggyBankOpenAlert* next) {
    if (!next) return;
    releaseDialog();
    opening = next;
    opening->setOnCompleteAction(Call::create([this] { complete(); }));
}

void MainTaskPiggyBankAlert::clear() {
    if (auto* alert = dynamic_cast<PiggyBankAlert*>(dialog.get())) alert->purchaseCallback = nullptr;
    if (opening) opening->setOnCompleteAction(nullptr);
    opening = nullptr;
    MainTaskDialog::clear();
}
