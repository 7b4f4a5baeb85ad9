#pragma once

#include <string>
#include <vector>

class IAPProduct;

// The calls to the Java class "IAP/IAPManager", and what the game does when that class reports a paid order.
class IAPManager_Android {
public:
    static void init();
    static void updateAllPrices();
    static void purchaseProduct(IAPProduct* product);
    static void restorePurchasedProducts() {}               // the store reports unacknowledged orders again unasked
    static void setSystemAlert(int mode);
    static void showAlertPurchaseSuccess(const std::string& description);

    // False when the order was accepted before, or when the catalogue has none of its products. An identifier is a
    // product's id in the payment store. `showAlert` shows the store's own alert.
    static bool purchaseCompleted(const std::string& identifier, const std::string& orderID, int quantity,
                                  bool showAlert);
    static bool orderCompleted(const std::vector<std::string>& identifiers, const std::string& orderID, int quantity,
                               bool showAlert);
};
