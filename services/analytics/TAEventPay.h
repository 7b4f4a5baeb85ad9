#pragma once

#include "engine/base/Ref.h"
#include "services/analytics/TATypes.h"

class IAPProduct;

// One purchase: the dialog that starts it creates the event, the transaction carries it, the delivery completes it.
class TAEventPay : public engine::Ref {
public:
    TAEventPay(IAPProduct* product, TAPayScene scene);
    static TAEventPay* create(IAPProduct* product, TAPayScene scene);

    virtual int getQuantity() { return quantity; }
    virtual void setQuantity(int number) { quantity = number; }

    bool isSameProduct(IAPProduct* product);
    void setLevel(TALevelType type, int id);

    // Set when the purchase is delivered.
    void setIsFirstPurchase(bool first) { firstPurchase = first; }
    void setUnlockLevel(int level) { unlockLevel = level; }
    void setRewardDiamonds(int jewels) { rewardDiamonds = jewels; }
    void setDiamondsBefore(int jewels) { diamondsBefore = jewels; }

    int getProductID() const { return productID; }
    bool isFirstPurchase() const { return firstPurchase; }
    float getPrice() const { return price; }                        // US dollars, for a quantity of 1
    int getUnlockLevel() const { return unlockLevel; }
    TALevelType getLevelType() const { return levelType; }
    int getLevelID() const { return levelID; }
    TAPayScene getPayScene() const { return scene; }
    int getRewardDiamonds() const { return rewardDiamonds; }        // for a quantity of 1
    int getDiamondsBefore() const { return diamondsBefore; }

private:
    int productID = 0;
    bool firstPurchase = false;
    float price = 0;
    int unlockLevel = 0;
    TALevelType levelType = kTALevelNone;
    int levelID = 0;
    TAPayScene scene;
    int rewardDiamonds = 0;
    int diamondsBefore = 0;
    int quantity = 1;
};
