#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

class GameData;
class IAPProduct;
class IAPProductCfg;
class IAPTransaction;

// A dialog from which the player pays with real money. While it is in front it delivers what was paid, shows it, and
// tells of failures. An order that comes while it can't show anything stays pending for whoever delivers next.
class SellingAlertBase : public AlertBase {
public:
    ~SellingAlertBase() override;

    // The play that it was opened for, if any: purchases are reported with its level.
    virtual GameData* getGameData() const { return gameData; }
    virtual void setGameData(GameData* data);

    // Delivers the orders that earlier screens have left, one after another: the next one when this dialog is back.
    void checkPendingTransactions();

    void onEnter() override;

protected:
    explicit SellingAlertBase(std::string background = "", std::vector<std::string> sheets = {});

    void purchase(IAPProduct* product, TAPayScene scene);
    TALevelType getLevelType() const;

    // Whether it delivers orders of this product and tells when they fail.
    virtual bool handles(const IAPProductCfg& product) const;

    // Shows what an order has brought, by default over this dialog.
    virtual void showDelivery(AlertBase* dialog);

    bool isInFront() const;                         // whether another dialog can be pushed over it
    void makeWayFor(AlertBase* next);               // `next` replaces this dialog and gets its parent
    void addContentRect(const engine::Node* part);  // a tap on this part, beside the background, closes nothing

private:
    void showBuySuccess(lumaro2d::LMEvent* event);
    void showBuyFail(lumaro2d::LMEvent* event);
    bool isBusy() const;
    void deliver(const engine::RefPtr<IAPTransaction>& paid);
    void showFailure(const engine::RefPtr<IAPProduct>& product);

    engine::RefPtr<GameData> gameData;
};
