#include "app/tasks/MainTaskTransactions.h"

#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "store/iap/IAPCallback.h"
#include "ui/dialogs/AlertBase.h"

using namespace lumaro2d;

static int countPending() { return DataManager::sharedAppPurchase()->countPendingTransactions(); }

bool MainTaskTransactions::checkTaskEnable(MainLayerBase*) { return countPending() > 0; }

void MainTaskTransactions::run() {
    if (!layer || countPending() == 0) return complete();
    pendingBefore = countPending();
    if (LMAlertBase* next = IAPCallback::checkPendingTransaction()) open(next);
    else continueOrComplete();
}

void MainTaskTransactions::dialogDidDismiss(LMAlertBase*) { continueOrComplete(); }

void MainTaskTransactions::continueOrComplete() {
    const int left = countPending();
    if (left > 0 && left != pendingBefore) run();
    else complete();
}
