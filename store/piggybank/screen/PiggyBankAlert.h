#pragma once

#include <functional>

#include "store/dialogs/SellingAlertBase.h"

class PiggyBankData;
class PiggyBankHelp;
class PiggyBankJewelBubble;
class PiggyBankOpenAlert;
class PiggyBankProgressItem;
class PriceTag;
class TipBubble;

// The piggy bank: what is in it, and what it costs to break it.
class PiggyBankAlert : public SellingAlertBase {
public:
    static PiggyBankAlert* create();
    PiggyBankAlert();
    ~PiggyBankAlert() override;

    IAPProduct* getProduct() const { return product; }          // for the present stage; may be null
    void helpAction(engine::Ref* sender);
    void purchaseAction(engine::Ref* sender);

    void didShow() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

    // Called after a purchase, with this dialog and the one that breaks the pig. That one then replaces this dialog.
    std::function<void(lumaro2d::LMAlertBase*, PiggyBankOpenAlert*)> purchaseCallback;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    bool handles(const IAPProductCfg& product) const override;
    void showDelivery(AlertBase* dialog) override;

private:
    void addTitleBand();
    void addPig(const PiggyBankData* piggy);
    void addPurchaseButton(bool canBuy);
    void addDiscount();
    void addState(const PiggyBankData* piggy);
    void addJewels(const PiggyBankData* piggy);
    void layOutPrice();
    void playPiggyJumpAnim();
    void playBuyItemAnim();

    engine::RefPtr<IAPProduct> product;
    engine::RefPtr<PiggyBankHelp> help;             // null until first asked for

    // Children.
    engine::Node *pig = nullptr, *badge = nullptr, *priceRow = nullptr;
    ScaleMenuItem* buyButton = nullptr;
    AutoLocalizeLabel* openLabel = nullptr;
    PriceTag* price = nullptr;
    PiggyBankProgressItem* progress = nullptr;
    PiggyBankJewelBubble* bubble = nullptr;
    TipBubble* notEnough = nullptr;                 // says how many jewels are needed
};
