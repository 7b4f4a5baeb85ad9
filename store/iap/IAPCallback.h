#pragma once

#include <functional>

#include "engine/base/Vector.h"

class AlertBase;
class IAPProduct;
class IAPTransaction;

// The event of a completed purchase carries its `IAPTransaction`, that of a failed one its `IAPProduct` or nothing. The
// others carry no object.
inline constexpr const char* kIAPCallbackEventUpdateAllPricesCompleted = "kIAPCallbackEventUpdateAllPricesCompleted";
inline constexpr const char* kIAPCallbackEventUpdateAllPricesFailed = "kIAPCallbackEventUpdateAllPricesFailed";
inline constexpr const char* kIAPCallbackEventPurchaseCompleted = "kIAPCallbackEventPurchaseCompleted";
inline constexpr const char* kIAPCallbackEventPurchaseFailed = "kIAPCallbackEventPurchaseFailed";
inline constexpr const char* kIAPCallbackEventPurchaseDeferred = "kIAPCallbackEventPurchaseDeferred";
inline constexpr const char* kIAPCallbackEventRestorePurchaseCompleted = "kIAPCallbackEventRestorePurchaseCompleted";
inline constexpr const char* kIAPCallbackEventRestorePurchaseFailed = "kIAPCallbackEventRestorePurchaseFailed";

// As the Java side reports them.
enum IAPErrorCode : int {
    kIAPErrorUnknown = 0,
    kIAPErrorUserCancel = 1,
    kIAPErrorSystemDisable = 2,
    kIAPErrorInvalidProduct = 3,
    kIAPErrorConnectionFailed = 4,
    kIAPErrorRestoreFailed = 5,
    kIAPErrorProductRewarded = 6,               // the order was taken before
    kIAPErrorItemAlreadyOwned = 9,
};

// Takes the store's answers: hands them on as events, and keeps paid orders until they are delivered, each once. The
// screen in front delivers a fresh purchase; screens that open later deliver what was left.
class IAPCallback {
public:
    static void updateAllPricesCompleted();
    static void updateAllPricesFailed();

    // Files a paid order, then tells the screens of each product. The order's number is that of the first transaction.
    // False, and nothing is filed, when the catalogue has none of its products: a later version may know them.
    static bool purchaseCompleted(const engine::Vector<IAPTransaction*>& order);
    static bool purchaseCompleted(IAPTransaction* transaction);
    static void purchaseFailed(IAPProduct* product, IAPErrorCode code);     // a cancel by the player is no failure
    static void purchaseDeferred(IAPProduct* product);                      // the payment takes its time
    static void restorePurchaseCompleted(const engine::Vector<IAPTransaction*>& transactions);
    static void restorePurchaseFailed(IAPErrorCode code);

    // Gives the player what was bought and saves it. Only a pending transaction is delivered.
    static void handlePendingTransaction(IAPTransaction* transaction);

    // Delivers the first pending transaction and gives the dialog for it, which the caller has to show. After null the
    // caller asks again, as long as any are pending.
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
