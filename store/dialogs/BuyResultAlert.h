#pragma once

#include "store/dialogs/BoughtAlertBase.h"

class IAPProduct;
class IAPProductCfg;

// Shows what a purchase has brought, or tells that it has failed.
class BuyResultAlert : public BoughtAlertBase {
public:
    static BuyResultAlert* create(bool success, IAPProduct* product, int quantity);
    BuyResultAlert(bool success, IAPProduct* product, int quantity);
    ~BuyResultAlert() override;

    void closeAction(engine::Ref* sender) override;
    void playCollectAni();

protected:
    void build() override;

private:
    void addProduct(const IAPProductCfg& cfg);
    void addPack(int id);
    AutoLocalizeLabel* addCount(const std::string& text);
    void addMessage();

    bool success;
    engine::RefPtr<IAPProduct> product;             // may be null
    int quantity;
    engine::Node* picture = nullptr;                // a child that shows the product; null without a product
};
