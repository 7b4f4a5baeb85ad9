#include "store/iap/IAPProduct.h"

#include "framework/archive/LMCoder.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/values/LMString.h"
#include "store/iap/IAPManager.h"

using namespace engine;
using namespace lumaro2d;

IAPProduct* IAPProduct::create() { return finishCreate(new IAPProduct(), true); }
IAPProduct* IAPProduct::create(IAPProductCfg* cfg) { return finishCreate(new IAPProduct(cfg), true); }
IAPProduct::IAPProduct() = default;
IAPProduct::IAPProduct(IAPProductCfg* cfg) { setProductCfg(cfg); }
IAPProduct::~IAPProduct() = default;

void IAPProduct::encodeWithCoder(LMCoder* coder) { coder->encodeIntForKey(id, kCoderKeyIAPProductId); }

void IAPProduct::initWithCoder(LMCoder* coder) {
    id = IAPProductID(coder->decodeIntForKey(kCoderKeyIAPProductId));
    cfg = nullptr;
}

void IAPProduct::setID(IAPProductID value) {
    if (id == value) return;
    id = value;
    cfg = nullptr;
}

IAPProductCfg* IAPProduct::getProductCfg() {
    if (!cfg && id != kIAPProductNone) cfg = IAPManager::sharedInstance()->getProductCfg(id);
    return cfg;
}

void IAPProduct::setProductCfg(IAPProductCfg* value) {
    if (cfg == value) return;
    cfg = value;
    id = cfg ? cfg->getID() : kIAPProductNone;
}

IAPProduct* IAPProduct::getRelatedProduct() {
    auto* own = getProductCfg();
    return own ? IAPManager::sharedInstance()->getProduct(own->getRelatedID()) : nullptr;
}

std::string IAPProduct::getProductIdentifier() { return getProductCfg() ? cfg->getProductIdentifier() : ""; }
std::string IAPProduct::getProductName() { return getProductCfg() ? cfg->getProductName() : ""; }
float IAPProduct::getPriceInUSD() { return getProductCfg() ? cfg->getPriceInUSD() : 0; }
bool IAPProduct::isConsumable() { return !getProductCfg() || cfg->isConsumable(); }
int IAPProduct::getRewardDiamonds() { return getProductCfg() ? cfg->getRewardJewels() : 0; }
std::string IAPProduct::getRewardDescription() { return ""; }

// Price

std::string IAPProduct::getPrice() {
    if (localizedPrice) return localizedPrice->getString();
    if (LMLanguageManager::currentGameLanguage() == LMLanguageType::SimpleChinese) {
        return LMString::createWithFormat("¥%.2f", getProductCfg() ? cfg->getPriceInRMB() : 0)->getString();
    }
    return LMString::createWithFormat("$%.2f", getPriceInUSD())->getString();
}

LMString* IAPProduct::getLocalizedPrice() {
    return localizedPrice ? LMString::createWithString(*localizedPrice) : nullptr;
}

void IAPProduct::setLocalizedPrice(const std::string& price) {
    size_t cut = std::string::npos;
    for (const char* decimals : {".00", ",00"}) {
        const size_t found = price.rfind(decimals);
        if (found == std::string::npos) continue;
        if (found + 3 == price.size()) cut = found;
        break;                              // "1.000,00" stays: the ".00" in it isn't its end
    }
    localizedPrice = LMString::create(price.substr(0, cut));
}

std::string& IAPProduct::replace_str(std::string& text, const std::string& find, const std::string& replacement) {
    if (find.empty()) return text;
    for (size_t at = text.find(find); at != std::string::npos; at = text.find(find, at + replacement.size())) {
        text.replace(at, find.size(), replacement);
    }
    return text;
}
