#include "store/iap/android/IAPManager_Android.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/GameThread.h"
#include "engine/platform/JavaBridge.h"
#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kStore = "IAP/IAPManager";

// Calls to Java

void IAPManager_Android::init() { JavaBridge::call(kStore, "staticInit"); }
void IAPManager_Android::setSystemAlert(int mode) { JavaBridge::call(kStore, "staticSetSystemAlert", mode); }

void IAPManager_Android::showAlertPurchaseSuccess(const std::string& description) {
    JavaBridge::call(kStore, "staticShowAlertPurchaseSuccess", description);
}

void IAPManager_Android::updateAllPrices() {
    std::vector<std::string> identifiers;
    for (const IAPProductCfg* cfg : IAPManager::sharedInstance()->getAllProductCfgs()) {
        identifiers.push_back(cfg->getProductIdentifier());
    }
    if (!JavaBridge::tryCall(kStore, "staticUpdateAllPrices", identifiers)) IAPCallback::updateAllPricesFailed();
}

void IAPManager_Android::purchaseProduct(IAPProduct* product) {
    const std::string identifier = product ? product->getProductIdentifier() : "";
    if (identifier.empty()) {
        IAPCallback::purchaseFailed(product, kIAPErrorInvalidProduct);
    } else if (!JavaBridge::tryCall(kStore, "staticPurchaseProduct", identifier, product->isConsumable())) {
        IAPCallback::purchaseFailed(product, kIAPErrorUnknown);
    }
}

// Paid orders

bool IAPManager_Android::purchaseCompleted(const std::string& identifier, const std::string& orderID, int quantity,
                                           bool showAlert) {
    return orderCompleted({identifier}, orderID, quantity, showAlert);
}

static std::string makePartID(const std::string& orderID, size_t part) {
    return part == 0 ? orderID : orderID + "-" + std::to_string(part);
}

bool IAPManager_Android::orderCompleted(const std::vector<std::string>& identifiers, const std::string& orderID,
                                        int quantity, bool showAlert) {
    if (identifiers.empty()) return false;
    const std::string id = orderID.empty() ? IAPTransaction::makeID() : orderID;
    auto* purchases = DataManager::sharedAppPurchase();
    const bool isTaken = purchases->isWholeOrderPurchased(id);
    Vector<IAPTransaction*> order;
    for (size_t i = 0; !isTaken && i < identifiers.size(); ++i) {
        auto* transaction = IAPTransaction::create(makePartID(id, i), identifiers[i]);
        if (purchases->isAlreadyRewarded(transaction)) continue;
        if (!transaction->getProduct()) Log::write("Warning: no product %s for a paid order", identifiers[i].c_str());
        transaction->setQuantity(std::max(quantity, 1));
        order.add(transaction);
    }
    if (order.empty()) {
        IAPCallback::purchaseFailed(IAPManager::sharedInstance()->getProduct(identifiers[0]), kIAPErrorProductRewarded);
        return false;
    }
    if (!IAPCallback::purchaseCompleted(order)) return false;
    if (showAlert) showAlertPurchaseSuccess("");
    return true;
}

// Calls from Java

static bool isOrderRecorded(const std::vector<std::string>& identifiers, const std::string& id) {
    auto* purchases = DataManager::sharedAppPurchase();
    if (purchases->isWholeOrderPurchased(id)) return true;
    for (size_t part = 0; part < identifiers.size(); ++part) {
        if (!purchases->isAlreadyRewarded(makePartID(id, part))) return false;
    }
    return !identifiers.empty();
}

static bool areAllProductsKnown(const std::vector<std::string>& identifiers) {
    return std::all_of(identifiers.begin(), identifiers.end(), [](const std::string& identifier) {
        return IAPManager::sharedInstance()->getProduct(identifier) != nullptr;
    });
}

// When this call returns, Java acknowledges the order, and the store doesn't report it again. So the call throws a
// Java exception unless the order is recorded with all its products and safely on the disk.
static void takeOrder(const std::vector<std::string>& identifiers, jstring orderID, int quantity, bool showAlert) {
    // The store repeats an order that wasn't acknowledged. If it has no id, it is recognised by its content, but only
    // until the process ends: the next run couldn't tell which of its products were recorded. So an order without an
    // id is accepted only when all its products are known.
    static std::map<std::pair<std::vector<std::string>, int>, std::string> unsaved;
    const std::pair content(identifiers, quantity);
    std::string id = JavaBridge::toText(orderID);
    const bool hasID = !id.empty();
    if (!hasID) id = unsaved.try_emplace(content, IAPTransaction::makeID()).first->second;

    if (hasID || areAllProductsKnown(identifiers)) {
        IAPManager_Android::orderCompleted(identifiers, id, quantity, showAlert);
    }
    if (!isOrderRecorded(identifiers, id) || !DataManager::saveAppData() || !Files::syncWritableFolder()) {
        return JavaBridge::throwIllegalState("The order isn't saved. Don't acknowledge it.");
    }
    if (!hasID) unsaved.erase(content);
}

extern "C" {

JNIEXPORT jboolean JNICALL Java_IAP_IAPManager_jniIsConsumableProduct(JNIEnv*, jclass, jstring identifier) {
    return IAPManager::isConsumable(JavaBridge::toText(identifier));
}

JNIEXPORT void JNICALL Java_IAP_IAPManager_jniUpdateAllPricesSuccess(JNIEnv*, jclass, jobjectArray identifiers,
                                                                     jobjectArray prices) {
    GameThread::runOrThrow([&] {
        const auto products = JavaBridge::toTexts(identifiers), texts = JavaBridge::toTexts(prices);
        for (size_t i = 0; i < std::min(products.size(), texts.size()); ++i) {
            auto* product = IAPManager::sharedInstance()->getProduct(products[i]);
            if (product && !texts[i].empty()) product->setLocalizedPrice(texts[i]);
        }
        IAPCallback::updateAllPricesCompleted();
    });
}

JNIEXPORT void JNICALL Java_IAP_IAPManager_jniUpdateAllPricesFailed(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { IAPCallback::updateAllPricesFailed(); });
}

JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchaseCompleted(JNIEnv*, jclass, jstring identifier, jstring orderID,
                                                                jboolean showAlert) {
    GameThread::runOrThrow([&] { takeOrder({JavaBridge::toText(identifier)}, orderID, 1, showAlert); });
}

JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchaseCompletedQuantity(JNIEnv*, jclass, jstring identifier,
                                                                        jstring orderID, jint quantity,
                                                                        jboolean showAlert) {
    GameThread::runOrThrow([&] { takeOrder({JavaBridge::toText(identifier)}, orderID, quantity, showAlert); });
}

JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchaseCompletedMutiProducts(JNIEnv*, jclass, jobjectArray identifiers,
                                                                            jstring orderID, jint quantity,
                                                                            jboolean showAlert) {
    GameThread::runOrThrow([&] { takeOrder(JavaBridge::toTexts(identifiers), orderID, quantity, showAlert); });
}

JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchaseFailed(JNIEnv*, jclass, jstring identifier, jint code) {
    GameThread::runOrThrow([&] {
        IAPCallback::purchaseFailed(IAPManager::sharedInstance()->getProduct(JavaBridge::toText(identifier)),
                                    IAPErrorCode(code));
    });
}

JNIEXPORT void JNICALL Java_IAP_IAPManager_jniPurchasePending(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { IAPCallback::purchaseDeferred(nullptr); });
}

}  // extern "C"
