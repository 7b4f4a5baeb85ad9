#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

class GameData;
class IAPProduct;
class IAPProductCfg;
class IAPTransaction;

// A dialog in which the player buys for real money. While it is in front, it delivers paid orders, shows what they
// brought, and tells when a purchase has failed. An order that arrives while it can't show anything stays pending, and
// a later screen delivers it.
class SellingAlertBase : public AlertBase {
public:
    ~SellingAlertBase() override;

    // The level in play, if the dialog was opened from one. Purchases are reported to analytics with this level.
    virtual GameData* getGameData() const { return gameData; }
    virtual void setGameData(GameData* data);

    // Delivers the orders that earlier screens have left pending. Each of them opens a dialog over this one. The next
    // order follows when that dialog has closed.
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

    bool isInFront() const;                         // in the scene, and neither entering nor leaving
    void replaceWith(AlertBase* next);              // `next` returns to this dialog's parent
    void addContentRect(const engine::Node* part);  // a tap on this part doesn't close the dialog

private:
    void showBuySuccess(lumaro2d::LMEvent* event);
    void showBuyFail(lumaro2d::LMEvent* event);
    bool isBusy() const;
    void deliver(const engine::RefPtr<IAPTransaction>& paid);
    void showFailure(const engine::RefPtr<IAPProduct>& product);

    engine::RefPtr<GameData> gameData;
};
