#include "app/tasks/MainTaskTransactions.h"

#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/iap/IAPManager.h"
#include "ui/dialogs/AlertBase.h"

using namespace lumaro2d;

bool MainTaskTransactions::checkTaskEnable(MainLayerBase*) {
    return DataManager::sharedAppPurchase()->countPendingTransactions() > 0 ||
           !IAPManager::sharedInstance()->getFailures().empty() ||
           !IAPManager::sharedInstance()->getUnseenOrders().empty();
}

void MainTaskTransactions::run() { open(layer ? DeliveryDialog::createNext() : nullptr); }

void MainTaskTransactions::dialogDidDismiss(LMAlertBase*) { run(); }
