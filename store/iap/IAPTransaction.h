#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

namespace lumaro2d {
class LMString;
}
class IAPProduct;
class IAPProductCfg;
class TAEventPay;
enum IAPProductID : int;

// One product of a paid order. It is pending from the store's report until the player has got the product. That state
// is saved, so that nothing paid is lost.
class IAPTransaction : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKeyTransactionId = "a";
    static constexpr const char* kCoderKeyProductId = "b";
    static constexpr const char* kCoderKeyIsPending = "c";
    static constexpr const char* kCoderKeyQuantity = "d";

    static IAPTransaction* create(const std::string& transactionID, IAPProduct* product);
    static IAPTransaction* create(const std::string& transactionID, IAPProductID productID);
    static IAPTransaction* create(const std::string& transactionID, const std::string& productIdentifier);
    static std::string makeID();                            // for an order that the store reports without one
    IAPTransaction();
    ~IAPTransaction() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    // The order's id in the store. For the second and later products of an order a number is added. May be null.
    lumaro2d::LMString* getTransactionID() const;
    void ensureTransactionID();                             // replaces an empty one
    IAPProductID getProductID() const { return productID; }
    // Null for a product that the catalogue doesn't have.
    IAPProduct* getProduct();
    IAPProductCfg* getProductCfg();
    std::string getProductIdentifier();

    int getQuantity() const { return quantity; }
    void setQuantity(int value) { quantity = value; }
    bool isPending() const { return pending; }
    void setIsPending(bool value) { pending = value; }

    // Not saved: the analytics record of the purchase, and what the delivery hands to its dialog (see
    // `PiggyPurchaseData`).
    TAEventPay* getEventPay() const;
    void setEventPay(TAEventPay* event);
    engine::Ref* getUserObject() const { return userObject; }
    void setUserObject(engine::Ref* object) { userObject = object; }

private:
    engine::RefPtr<lumaro2d::LMString> transactionID;
    IAPProductID productID;
    int quantity = 1;
    bool pending = false;
    engine::RefPtr<IAPProduct> product;                     // null until first asked for
    engine::RefPtr<TAEventPay> eventPay;
    engine::RefPtr<engine::Ref> userObject;
};
