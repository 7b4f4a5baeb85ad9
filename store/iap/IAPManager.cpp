#include "store/iap/IAPManager.h"

#include <atomic>

#include "engine/base/Clock.h"
#include "framework/localisation/LMLanguageManager.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/analytics/TAEventPay.h"
#include "services/config/DataConfig.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"
#include "store/iap/android/IAPManager_Android.h"

using namespace engine;
using namespace lumaro2d;

static std::atomic<IAPManager*> instance = nullptr;

IAPManager::IAPManager() = default;
IAPManager::~IAPManager() = default;

IAPManager* IAPManager::sharedInstance() {
    if (!instance) instance = new IAPManager();
    return instance;
}

void IAPManager::reset() {
    if (IAPManager* old = instance.exchange(nullptr)) old->release();
}

void IAPManager::init() {
    updatingPrices = false;                                 // a request from before a restart gets no answer
    loadAllProducts();
    IAPCallback::finishInterruptedDeliveries();
    IAPManager_Android::init();
}

// The catalogue

void IAPManager::loadAllProducts() {
    std::lock_guard lock(mutex);
    indexProducts();
}

// The caller holds `mutex`. An empty list is tried again at each call: the configuration may not have been read yet.
void IAPManager::indexProducts() {
    if (!products.empty()) return;
    for (IAPProductCfg* cfg : DataConfig::shareInstance()->getAllIAPProductCfgArray()) {
        const auto product = RefPtr<IAPProduct>::adopt(new IAPProduct(cfg));
        cfgs.add(cfg);
        products.add(product);
        cfgsByIdentifier.set(cfg->getProductIdentifier(), cfg);
        productsByIdentifier.set(cfg->getProductIdentifier(), product);
    }
}

template <class T>
static T* findByID(const Vector<T*>& list, IAPProductID id) {
    for (T* element : list) {
        if (element->getID() == id) return element;
    }
    return nullptr;
}

IAPProductCfg* IAPManager::getProductCfg(IAPProductID id) {
    std::lock_guard lock(mutex);
    indexProducts();
    return findByID(cfgs, id);
}

IAPProduct* IAPManager::getProduct(IAPProductID id) {
    std::lock_guard lock(mutex);
    indexProducts();
    return findByID(products, id);
}

IAPProductCfg* IAPManager::getProductCfg(const std::string& identifier) {
    std::lock_guard lock(mutex);
    indexProducts();
    return cfgsByIdentifier.at(identifier);
}

IAPProduct* IAPManager::getProduct(const std::string& identifier) {
    std::lock_guard lock(mutex);
    indexProducts();
    return productsByIdentifier.at(identifier);
}

bool IAPManager::isConsumable(const std::string& identifier) {
    IAPManager* manager = instance;
    if (!manager) return true;
    std::lock_guard lock(manager->mutex);
    const IAPProductCfg* cfg = manager->cfgsByIdentifier.at(identifier);
    return !cfg || cfg->isConsumable();
}

const Vector<IAPProductCfg*>& IAPManager::getAllProductCfgs() {
    loadAllProducts();
    return cfgs;
}

const Vector<IAPProduct*>& IAPManager::getAllProducts() {
    loadAllProducts();
    return products;
}

IAPProductID IAPManager::getJewelIDMatchedPackID(IAPProductID pack) {
    const bool isPack = pack >= kIAPProductFirstPack && pack <= kIAPProductLastPack;
    return isPack ? IAPProductID(pack - kIAPProductFirstPack + kIAPProductFirstJewels) : kIAPProductNone;
}

// The store

void IAPManager::updateAllPrices() {
    if (updatingPrices) return;
    updatingPrices = true;
    IAPManager_Android::updateAllPrices();
}

void IAPManager::purchaseProduct(IAPProduct* product, TAEventPay* event) {
    if (Clock::monotonic() < waitsUntil) return;
    waitsUntil = Clock::monotonic() + 5'000'000'000;
    eventPay = event;
    IAPManager_Android::purchaseProduct(product);
}

TAEventPay* IAPManager::getEventPay() const { return eventPay; }
void IAPManager::restorePurchasedProducts() { IAPManager_Android::restorePurchasedProducts(); }
void IAPManager::setSystemAlert(IAPSystemAlert mode) { IAPManager_Android::setSystemAlert(mode); }

bool IAPManager::isLimitedPurchase() {
    return LMLanguageManager::systemLanguage() == LMLanguageType::Russian && FirebaseConfig::isLimitedPurchase();
}
