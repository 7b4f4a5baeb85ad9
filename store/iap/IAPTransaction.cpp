#include "store/iap/IAPTransaction.h"

#include <cstdint>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMString.h"
#include "services/analytics/TAEventPay.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"

using namespace engine;
using namespace lumaro2d;

IAPTransaction::IAPTransaction() : productID(kIAPProductNone) {}
IAPTransaction::~IAPTransaction() = default;

IAPTransaction* IAPTransaction::create(const std::string& transactionID, IAPProductID productID) {
    auto* transaction = finishCreate(new IAPTransaction(), true);
    transaction->transactionID = LMString::create(transactionID);
    transaction->productID = productID;
    return transaction;
}

IAPTransaction* IAPTransaction::create(const std::string& transactionID, IAPProduct* product) {
    auto* transaction = create(transactionID, product ? product->getID() : kIAPProductNone);
    transaction->product = product;
    return transaction;
}

IAPTransaction* IAPTransaction::create(const std::string& transactionID, const std::string& productIdentifier) {
    return create(transactionID, IAPManager::sharedInstance()->getProduct(productIdentifier));
}

void IAPTransaction::ensureTransactionID() {
    if (!transactionID || transactionID->getString().empty()) transactionID = LMString::create(makeID());
}

std::string IAPTransaction::makeID() {
    return LMString::createWithFormat("%.3f-%d", Clock::now(), Random::between(0, INT32_MAX))->getString();
}

void IAPTransaction::encodeWithCoder(LMCoder* coder) {
    if (transactionID) coder->encodeLMStringForKey(transactionID, kCoderKeyTransactionId);
    coder->encodeIntForKey(productID, kCoderKeyProductId);
    if (pending) coder->encodeBoolForKey(true, kCoderKeyIsPending);
    if (quantity != 1) coder->encodeIntForKey(quantity, kCoderKeyQuantity);
}

void IAPTransaction::initWithCoder(LMCoder* coder) {
    transactionID = coder->decodeStringForKey(kCoderKeyTransactionId);
    productID = IAPProductID(coder->decodeIntForKey(kCoderKeyProductId));
    pending = coder->decodeBoolForKey(kCoderKeyIsPending);
    quantity = coder->decodeIntForKey(kCoderKeyQuantity, 1);
    product = nullptr;
}

LMString* IAPTransaction::getTransactionID() const { return transactionID; }

IAPProduct* IAPTransaction::getProduct() {
    if (!product && productID != kIAPProductNone) product = IAPManager::sharedInstance()->getProduct(productID);
    return product;
}

IAPProductCfg* IAPTransaction::getProductCfg() { return getProduct() ? product->getProductCfg() : nullptr; }
std::string IAPTransaction::getProductIdentifier() { return getProduct() ? product->getProductIdentifier() : ""; }
TAEventPay* IAPTransaction::getEventPay() const { return eventPay; }
void IAPTransaction::setEventPay(TAEventPay* event) { eventPay = event; }
