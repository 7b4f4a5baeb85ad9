#include "store/iap/IAPCallback.h"

#include "engine/base/Log.h"
#include "framework/events/LMEventCenter.h"
#include "services/analytics/TAEventPay.h"
#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"

using namespace engine;
using namespace lumaro2d;

static void post(const char* event, Ref* object = nullptr) {
    LMEventCenter::sharedInstance()->postEvent(event, object);
}

// Prices

void IAPCallback::updateAllPricesCompleted() {
    IAPManager::sharedInstance()->setIsUpdatingPrices(false);
    IAPManager::sharedInstance()->setDidUpdatePrices();
    post(kIAPCallbackEventUpdateAllPricesCompleted);
}

void IAPCallback::updateAllPricesFailed() {
    IAPManager::sharedInstance()->setIsUpdatingPrices(false);
    post(kIAPCallbackEventUpdateAllPricesFailed);
}

// Purchases

static void attachEventPay(IAPTransaction* transaction) {
    auto* event = IAPManager::sharedInstance()->getEventPay();
    if (event && event->isSameProduct(transaction->getProduct())) transaction->setEventPay(event);
}

bool IAPCallback::purchaseCompleted(const Vector<IAPTransaction*>& order) {
    IAPManager::sharedInstance()->didAnswerPurchase();
    Vector<IAPTransaction*> known;
    for (IAPTransaction* transaction : order) {
        if (transaction && transaction->getProduct()) known.add(transaction);
    }
    if (known.empty()) return false;

    // One save records the order as purchased and as pending, before any screen hears of it. So it is neither lost nor
    // delivered twice, whenever the process ends.
    auto* purchases = DataManager::sharedAppPurchase();
    const bool isWhole = known.size() == order.size();          // if not, a later version may take the rest
    for (IAPTransaction* transaction : known) {
        transaction->ensureTransactionID();                     // `AppPurchase` files orders by it
        if (isWhole) purchases->addPurchased(transaction);
        else purchases->addPurchasedPart(transaction);
        transaction->setIsPending(true);
        attachEventPay(transaction);
        purchases->addPending(transaction);
    }
    DataManager::saveAppData();

    for (IAPTransaction* transaction : known) post(kIAPCallbackEventPurchaseCompleted, transaction);
    return true;
}

bool IAPCallback::purchaseCompleted(IAPTransaction* transaction) {
    Vector<IAPTransaction*> order;
    order.add(transaction);
    return purchaseCompleted(order);
}

void IAPCallback::purchaseFailed(IAPProduct* product, IAPErrorCode code) {
    IAPManager::sharedInstance()->didAnswerPurchase();
    if (code == kIAPErrorUserCancel) return;
    Log::write("The purchase of product %d failed: %s", product ? product->getID() : 0, errorCodeName(code));
    auto* event = LMEvent::create(kIAPCallbackEventPurchaseFailed, product);
    event->setIsHandled(code == kIAPErrorProductRewarded);      // the order was accepted before: no dialog
    LMEventCenter::sharedInstance()->postEvent(event);
    if (product && !event->isHandled()) IAPManager::sharedInstance()->getFailures().insert(product);
}

void IAPCallback::purchaseDeferred(IAPProduct*) {
    IAPManager::sharedInstance()->didAnswerPurchase();
    post(kIAPCallbackEventPurchaseDeferred);
}

void IAPCallback::restorePurchaseCompleted(const Vector<IAPTransaction*>&) {
    post(kIAPCallbackEventRestorePurchaseCompleted);
}

void IAPCallback::restorePurchaseFailed(IAPErrorCode) { post(kIAPCallbackEventRestorePurchaseFailed); }

const char* IAPCallback::errorCodeName(IAPErrorCode code) {
    switch (code) {
        case kIAPErrorUserCancel: return "UserCancel";
        case kIAPErrorSystemDisable: return "SystemDisable";
        case kIAPErrorInvalidProduct: return "InvalidProduct";
        case kIAPErrorConnectionFailed: return "ConnectionFailed";
        case kIAPErrorRestoreFailed: return "RestoreFailed";
        case kIAPErrorProductRewarded: return "ProductRewarded";
        case kIAPErrorItemAlreadyOwned: return "ItemAlreadyOwned";
        default: return "Unknow";
    }
}
