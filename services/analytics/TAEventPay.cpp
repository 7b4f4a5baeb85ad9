#include "services/analytics/TAEventPay.h"

#include "engine/base/RefPtr.h"
#include "store/iap/IAPProduct.h"

using namespace engine;

TAEventPay::TAEventPay(IAPProduct* product, TAPayScene scene) : scene(scene) {
    if (!product) return;
    productID = product->getID();
    price = product->getPriceInUSD();
    rewardDiamonds = product->getRewardDiamonds();
}

TAEventPay* TAEventPay::create(IAPProduct* product, TAPayScene scene) {
    return finishCreate(new TAEventPay(product, scene), true);
}

bool TAEventPay::isSameProduct(IAPProduct* product) { return product && product->getID() == productID; }

void TAEventPay::setLevel(TALevelType type, int id) {
    levelType = type;
    levelID = id;
}
