#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "services/host/DesktopHost.h"

using namespace engine;

// The store's answers. Weak, so that a build without the game's store links too.
extern "C" {
JNIEXPORT void JNICALL Java_IAP_IAPManager_jniUpdateAllPricesSuccess(JNIEnv*, jclass, jobjectArray, jobjectArray)
    __attribute__((weak));
JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchaseCompleted(JNIEnv*, jclass, jstring, jstring, jboolean)
    __attribute__((weak));
JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchaseFailed(JNIEnv*, jclass, jstring, jint) __attribute__((weak));
JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchasePending(JNIEnv*, jclass) __attribute__((weak));
}

static constexpr double kStoreSeconds = 1;
static constexpr int kOtherFailure = 0;

void DesktopHost::answerForStore() {
    static constexpr const char* kStore = "IAP/IAPManager";
    answer(kStore, "staticInit", [] {});
    answer(kStore, "staticSetSystemAlert", [](int) {});
    answer(kStore, "staticShowAlertPurchaseSuccess", [](std::string) { Log::write("Host: the purchase succeeded"); });
    answer(kStore, "staticUpdateAllPrices", [this](std::vector<std::string> products) {
        // Without a text of the store the game shows its own price.
        later(kStoreSeconds, [products] {
            if (!Java_IAP_IAPManager_jniUpdateAllPricesSuccess) return;
            const std::vector<std::string> prices(products.size());
            Java_IAP_IAPManager_jniUpdateAllPricesSuccess(JavaBridge::getEnv(), nullptr, JavaBridge::toJava(products),
                                                          JavaBridge::toJava(prices));
        });
    });
    answer(kStore, "staticPurchaseProduct", [this](std::string product, bool) {
        later(kStoreSeconds, [this, product] { finishPurchase(product); });
    });
}

void DesktopHost::finishPurchase(const std::string& product) {
    if (!Java_IAP_IAPManager_jniPurchaseCompleted) return;
    JNIEnv* env = JavaBridge::getEnv();
    const jstring name = JavaBridge::toJava(product);
    switch (settings.purchases) {
        case Purchases::Succeed: {
            // No order may have the number of an earlier one, also of an earlier run: it would count as paid before.
            const std::string order = std::to_string(int64_t(Clock::now())) + "-" + std::to_string(++orders);
            Java_IAP_IAPManager_jniPurchaseCompleted(env, nullptr, name, JavaBridge::toJava(order), true);
            break;
        }
        case Purchases::Refused: Java_IAP_IAPManager_jniPurchaseFailed(env, nullptr, name, kOtherFailure); break;
        case Purchases::Pending: Java_IAP_IAPManager_jniPurchasePending(env, nullptr); break;
    }
}
