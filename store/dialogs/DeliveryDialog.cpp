#include "store/dialogs/DeliveryDialog.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/iap/IAPProductCfg.h"
#include "store/iap/IAPTransaction.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"

// The piggy bank or offer that was bought is no longer on sale, so its button on the main screen is updated, too.
AlertBase* DeliveryDialog::create(IAPTransaction* transaction) {
    const IAPProductCfg* product = transaction ? transaction->getProductCfg() : nullptr;
    if (!product) return nullptr;
    if (product->isPiggyBank()) {
        MainButtonLayer::notifyPigButtonNeedReset();
        return PiggyBankOpenAlert::create(transaction);
    }
    if (product->isSpecialOffer()) {
        MainButtonLayer::notifyNeedRefresh();
        return SpecialOfferRewardsAlert::create(transaction);
    }
    return BuyResultAlert::create(true, transaction->getProduct(), transaction->getQuantity());
}
