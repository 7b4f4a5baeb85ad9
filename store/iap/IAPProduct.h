#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"
#include "store/iap/IAPProductCfg.h"

namespace lumaro2d {
class LMString;
}

// One product on sale: its configuration, and the price in the player's currency that the payment store has sent.
// Without a configuration all getters return default values.
class IAPProduct : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKeyIAPProductId = "a";

    static IAPProduct* create();
    static IAPProduct* create(IAPProductCfg* cfg);
    IAPProduct();
    explicit IAPProduct(IAPProductCfg* cfg);
    ~IAPProduct() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    IAPProductID getID() const { return id; }
    void setID(IAPProductID value);
    IAPProductCfg* getProductCfg();             // taken from the catalogue when first asked for; null if missing
    void setProductCfg(IAPProductCfg* value);
    IAPProduct* getRelatedProduct();            // for an offer, the same goods at the usual price; else null

    std::string getProductIdentifier();         // its id in the store
    std::string getProductName();
    float getPriceInUSD();
    bool isConsumable();                        // true without a configuration
    int getRewardDiamonds();
    std::string getRewardDescription();         // always empty: the store's own alert names no rewards

    std::string getPrice();                     // as a buy button shows it
    lumaro2d::LMString* getLocalizedPrice();    // null until the store's prices have arrived
    void setLocalizedPrice(const std::string& price);       // "5.00 €" stays, "$5.00" becomes "$5"

    // Replaces every occurrence in place.
    static std::string& replace_str(std::string& text, const std::string& find, const std::string& replacement);

private:
    IAPProductID id = kIAPProductNone;
    engine::RefPtr<IAPProductCfg> cfg;
    engine::RefPtr<lumaro2d::LMString> localizedPrice;
};
