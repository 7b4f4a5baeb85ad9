#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

class GameData;
class IAPProduct;
class IAPProductCfg;

// A dialog in which the player buys for real money. While it is in front, it delivers paid orders, shows what they
// brought, and tells when a purchase has failed. What arrives while it can't show anything waits until it can, or until
// another screen shows it.
class SellingAlertBase : public AlertBase {
public:
    ~SellingAlertBase() override;

    // The level in play, if the dialog was opened from one. Purchases are reported to analytics with this level.
    virtual GameData* getGameData() const { return gameData; }
    virtual void setGameData(GameData* data);

    // Opens a dialog for the next order or failure that waits, if there is one. When that dialog has closed, the one
    // after it follows.
    void checkPendingTransactions();

    void onEnter() override;
    void didShow() override;

protected:
    explicit SellingAlertBase(std::string background = "", std::vector<std::string> sheets = {});

    void purchase(IAPProduct* product, TAPayScene scene);
    TALevelType getLevelType() const;

    // Whether it delivers orders of this product and tells when they fail.
    virtual bool handles(const IAPProductCfg& product) const;

    // Shows a broken piggy bank or the rewards of an offer, by default over this dialog.
    virtual void showDelivery(AlertBase* dialog);

    bool isInFront() const;                         // in the scene, and neither entering nor leaving
    void replaceWith(AlertBase* next);              // `next` returns to this dialog's parent
    void addContentRect(const engine::Node* part);  // a tap on this part doesn't close the dialog

private:
    engine::RefPtr<GameData> gameData;
};
