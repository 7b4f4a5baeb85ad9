#pragma once

#include <cstdint>
#include <mutex>
#include <set>
#include <string>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"

class IAPProduct;
class IAPProductCfg;
class IAPTransaction;
class TAEventPay;
enum IAPProductID : int;

// Selects how the payment store shows its own alerts. The Java side defines the values.
using IAPSystemAlert = int;

// The game's interface to the payment store: the catalogue of products, price requests and purchases. The store's
// answers arrive at `IAPCallback`. Products are created when first asked for and live until the process ends.
class IAPManager : public engine::Ref {
public:
    static IAPManager* sharedInstance();
    static void reset();                                    // the next use creates the products again; for tests

    void init();
    void loadAllProducts();

    // Null when there is no such product. `identifier` is the product's id in the payment store.
    IAPProductCfg* getProductCfg(IAPProductID id);
    IAPProductCfg* getProductCfg(const std::string& identifier);
    IAPProduct* getProduct(IAPProductID id);
    IAPProduct* getProduct(const std::string& identifier);
    const engine::Vector<IAPProductCfg*>& getAllProductCfgs();
    const engine::Vector<IAPProduct*>& getAllProducts();

    // May be called on a thread of the payment store, so it doesn't create the products. True for an unknown product.
    static bool isConsumable(const std::string& identifier);

    void updateAllPrices();                                 // does nothing while a request is under way
    bool isUpdatingPrices() const { return updatingPrices; }
    void setIsUpdatingPrices(bool updating) { updatingPrices = updating; }
    void setDidUpdatePrices() { pricesUpdated = true; }
    bool isPricesUpdated() const { return pricesUpdated; }

    // Ignored while the store hasn't answered the previous request, for at most five seconds: two quick taps on a price
    // must not ask twice.
    void purchaseProduct(IAPProduct* product, TAEventPay* event);
    void didAnswerPurchase() { waitsUntil = 0; }
    TAEventPay* getEventPay() const;                        // the record of the latest purchase request
    void restorePurchasedProducts();
    void setSystemAlert(IAPSystemAlert mode);

    // The products whose purchase has failed. Each stays until the player has closed the dialog that tells it.
    std::set<engine::RefPtr<IAPProduct>>& getFailures() { return failures; }

    // Delivered orders whose dialog has gone with its scene before the player closed it. They are shown again.
    engine::Vector<IAPTransaction*>& getUnseenOrders() { return unseenOrders; }

    static IAPProductID getJewelIDMatchedPackID(IAPProductID pack);     // the pack's counterpart among jewels, or 0
    static bool isLimitedPurchase();                        // true: no piggy bank and no special offers for this player

private:
    IAPManager();
    ~IAPManager() override;
    void indexProducts();

    std::mutex mutex;                                       // guards the catalogue
    engine::Vector<IAPProductCfg*> cfgs;
    engine::Vector<IAPProduct*> products;
    engine::Map<std::string, IAPProductCfg*> cfgsByIdentifier;
    engine::Map<std::string, IAPProduct*> productsByIdentifier;

    bool updatingPrices = false;
    bool pricesUpdated = false;
    int64_t waitsUntil = 0;                                 // no new purchase request before this `Clock::monotonic`
    engine::RefPtr<TAEventPay> eventPay;
    std::set<engine::RefPtr<IAPProduct>> failures;
    engine::Vector<IAPTransaction*> unseenOrders;
};
