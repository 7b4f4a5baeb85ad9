#pragma once

#include <string>
#include <vector>

class IAPProduct;

// The calls to the Java class "IAP/IAPManager", and what follows its report of a paid order.
class IAPManager_Android {
public:
    static void init();
    static void updateAllPrices();
    static void purchaseProduct(IAPProduct* product);
    static void restorePurchasedProducts() {}               // this store reports them by itself
    static void setSystemAlert(int mode);
    static void showAlertPurchaseSuccess(const std::string& description);

    // False when the order was taken before, or when the catalogue has none of its products. The identifiers are the
    // store's; an order may pay several products.
    static bool purchaseCompleted(const std::string& identifier, const std::string& orderID, int quantity,
                                  bool showAlert);
    static bool orderCompleted(const std::vector<std::string>& identifiers, const std::string& orderID, int quantity,
                               bool showAlert);
};
