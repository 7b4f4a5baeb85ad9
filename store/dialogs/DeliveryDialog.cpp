#include "store/dialogs/DeliveryDialog.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "engine/scene/Director.h"
#include "framework/values/LMDictionary.h"
#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"

using namespace engine;
using namespace lumaro2d;

// The piggy bank or offer that was bought is no longer on sale, so its button on the main screen is updated, too.
AlertBase* DeliveryDialog::create(IAPTransaction* transaction) {
    const IAPProductCfg* product = transaction ? transaction->getProductCfg() : nullptr;
    if (!product) return nullptr;
    BoughtAlertBase* dialog = nullptr;
    if (product->isPiggyBank()) {
        MainButtonLayer::notifyPigButtonNeedReset();
        dialog = PiggyBankOpenAlert::create(transaction);
    } else if (product->isSpecialOffer()) {
        MainButtonLayer::notifyNeedRefresh();
        dialog = SpecialOfferRewardsAlert::create(transaction);
    } else {
        dialog = BuyResultAlert::create(true, transaction->getProduct(), transaction->getQuantity());
    }
    dialog->setOrder(transaction);
    return dialog;
}

AlertBase* DeliveryDialog::createNext(const std::function<bool(const IAPProductCfg&)>& handles) {
    if (Director::isInTransition()) return nullptr;         // the next screen shows it
    const auto isHandled = [&](IAPProduct* product) {
        const IAPProductCfg* cfg = product ? product->getProductCfg() : nullptr;
        return cfg && (!handles || handles(*cfg));
    };
    IAPManager* store = IAPManager::sharedInstance();
    for (const RefPtr<IAPProduct>& failed : store->getFailures()) {
        if (isHandled(failed)) return BuyResultAlert::create(false, failed, 1);
    }
    for (IAPTransaction* unseen : store->getUnseenOrders()) {
        const RefPtr<IAPTransaction> order(unseen);
        if (!isHandled(order->getProduct())) continue;
        store->getUnseenOrders().remove(order);
        return create(order);
    }
    const LMDictionary* pending = DataManager::sharedAppPurchase()->getPendingTransactions();
    if (!pending) return nullptr;
    for (const auto& entry : *pending) {
        const RefPtr<IAPTransaction> paid(dynamic_cast<IAPTransaction*>(entry.second));
        if (!paid || !paid->isPending() || !isHandled(paid->getProduct())) continue;
        IAPCallback::handlePendingTransaction(paid);
        return create(paid);
    }
    if (handles) return nullptr;
    // What is left are orders of products that the catalogue no longer has. They bring nothing.
    while (!pending->empty()) IAPCallback::checkPendingTransaction();
    return nullptr;
}
