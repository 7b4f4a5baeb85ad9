#include "desktop/host/DesktopHost.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/android/IAPManager_Android.h"

using namespace engine;

static constexpr double kStoreSeconds = 1;

void DesktopHost::answerForStore() {
    static constexpr const char* kStore = "IAP/IAPManager";
    answer(kStore, "staticInit", [] {});
    answer(kStore, "staticSetSystemAlert", [](int) {});
    answer(kStore, "staticShowAlertPurchaseSuccess", [](std::string) { Log::write("Host: the purchase succeeded"); });
    answer(kStore, "staticUpdateAllPrices", [this](std::vector<std::string>) {
        later(kStoreSeconds, IAPCallback::updateAllPricesCompleted);        // no new prices: the game keeps its own
    });
    answer(kStore, "staticPurchaseProduct", [this](std::string product, bool) {
        later(kStoreSeconds, [this, product] { finishPurchase(product); });
    });
}

void DesktopHost::finishPurchase(const std::string& product) {
    switch (settings.purchases) {
        case Purchases::Succeed: {
            // Order numbers must never repeat, not even those of earlier runs: a known order counts as paid already.
            const std::string order = std::to_string(int64_t(Clock::now())) + "-" + std::to_string(++orders);
            if (listener) listener("paid " + product + " " + order);
            IAPManager_Android::purchaseCompleted(product, order, 1, true);
            break;
        }
        case Purchases::Refused:
            IAPCallback::purchaseFailed(IAPManager::sharedInstance()->getProduct(product), kIAPErrorUnknown);
            break;
        case Purchases::Pending: IAPCallback::purchaseDeferred(nullptr); break;
    }
}
