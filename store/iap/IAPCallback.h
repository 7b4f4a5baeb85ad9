#pragma once

#include <functional>

#include "engine/base/Vector.h"

class AlertBase;
class IAPProduct;
class IAPTransaction;

// The events that `IAPCallback` posts. `…PurchaseCompleted` carries the `IAPTransaction`, `…PurchaseFailed` the
// `IAPProduct` or null, the others carry no object.
inline constexpr const char* kIAPCallbackEventUpdateAllPricesCompleted = "kIAPCallbackEventUpdateAllPricesCompleted";
inline constexpr const char* kIAPCallbackEventUpdateAllPricesFailed = "kIAPCallbackEventUpdateAllPricesFailed";
inline constexpr const char* kIAPCallbackEventPurchaseCompleted = "kIAPCallbackEventPurchaseCompleted";
inline constexpr const char* kIAPCallbackEventPurchaseFailed = "kIAPCallbackEventPurchaseFailed";
inline constexpr const char* kIAPCallbackEventPurchaseDeferred = "kIAPCallbackEventPurchaseDeferred";
inline constexpr const char* kIAPCallbackEventRestorePurchaseCompleted = "kIAPCallbackEventRestorePurchaseCompleted";
inline constexpr const char* kIAPCallbackEventRestorePurchaseFailed = "kIAPCallbackEventRestorePurchaseFailed";

// The numbers are those that the Java side reports.
enum IAPErrorCode : int {
    kIAPErrorUnknown = 0,
    kIAPErrorUserCancel = 1,
    kIAPErrorSystemDisable = 2,
    kIAPErrorInvalidProduct = 3,
    kIAPErrorConnectionFailed = 4,
    kIAPErrorRestoreFailed = 5,
    kIAPErrorProductRewarded = 6,               // this order was accepted before
    kIAPErrorItemAlreadyOwned = 9,
};

// Receives the answers of the payment store and posts them as events. A paid order is saved as pending until it is
// delivered, which happens exactly once. The screen in front delivers a new order at once; an order that stayed
// pending is delivered by the next screen that can show it.
class IAPCallback {
public:
    static void updateAllPricesCompleted();
    static void updateAllPricesFailed();

    // Saves a paid order as pending, then posts an event for each of its products. The first transaction's id is the
    // id of the order. False, and nothing is saved, when the catalogue has none of the products: a later version of
    // the game may know them.
    static bool purchaseCompleted(const engine::Vector<IAPTransaction*>& order);
    static bool purchaseCompleted(IAPTransaction* transaction);
    static void purchaseFailed(IAPProduct* product, IAPErrorCode code);     // ignored when the player has cancelled
    static void purchaseDeferred(IAPProduct* product);                      // the payment isn't completed yet
    static void restorePurchaseCompleted(const engine::Vector<IAPTransaction*>& transactions);
    static void restorePurchaseFailed(IAPErrorCode code);

    // Gives the player what was bought and saves it. Only a pending transaction is delivered.
    static void handlePendingTransaction(IAPTransaction* transaction);

    // Delivers the first pending transaction and returns the dialog for it, which the caller has to show. Null means
    // that there is nothing to show: if transactions are still pending, the caller asks again.
    static AlertBase* checkPendingTransaction();
    static void setDialogFactory(std::function<AlertBase*(IAPTransaction*)> factory);   // without one nothing is shown

    // Completes deliveries whose rewards were saved before the process ended. Every delivery calls it first: a piggy
    // bank that was paid out must be empty when the next order for it is delivered.
    static void finishInterruptedDeliveries();

    static void reward(IAPProduct* product, int quantity);
    static void rewardPiggyBank(IAPTransaction* transaction);
    static int getRewardJewels(IAPTransaction* transaction);
    static void reportJewelsReward(IAPTransaction* transaction);

    static const char* errorCodeName(IAPErrorCode code);                    // for logs
};
