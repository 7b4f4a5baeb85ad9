#pragma once

#include "framework/archive/LMCoding.h"

class IAPProduct;
class IAPTransaction;
class PiggyBankItemConfig;

// The player's piggy bank. Won levels add jewels to it, and the player buys them with real money. After a purchase the
// bank is empty and in its next stage; the last stage repeats. Days and times are those of the device's clock. A stage
// without a configuration collects without limit and can't be bought.
class PiggyBankData : public lumaro2d::LMCoding {
public:
    static constexpr int kUnlockLevelID = 20;

    static constexpr const char* kCoderKeyIsOpen = "0";
    static constexpr const char* kCoderKeyShouldAutoPopup = "1";
    static constexpr const char* kCoderKeyPurchaseNum = "2";
    static constexpr const char* kCoderKeyCollectedNum = "3";
    static constexpr const char* kCoderKeyPiggyStage = "4";
    static constexpr const char* kCoderKeyDisplayFullCollectDate = "5";
    static constexpr const char* kCoderKeyDisplayFullCountPerDay = "6";
    static constexpr const char* kCoderKeyShouldAutoPopupDate = "7";

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    void save(bool);                                        // writes a file of its own; the argument has no effect

    static bool isUnlocked();
    void checkOpen();                                       // lets an unlocked bank collect jewels until it is bought
    bool isOpen() const { return open; }                    // whether it collects jewels

    // Whether the main screen should open the bank's dialog by itself.
    bool shouldAutoPopup() const { return autoPopup; }
    void didAutoPopup();

    void collectJewel(int earned);                          // adds jewels for those `earned` in a won level
    int getCollectedNum() const { return collected; }
    int getPiggyStage() const { return stage; }
    int getCurrentPiggyRate() const;
    int getCurrentCollectMinNum() const;
    int getCurrentCollectMaxNum() const;
    bool canPurchasePiggyBank() const;
    bool isFull() const;
    PiggyBankItemConfig* getCurrentPiggyBankItemCfg() const;
    IAPProduct* getCurrentPiggyBankProduct() const;

    // The main screen's button ("Item") and the bank's dialog ("Alert") each remember the number that they showed
    // last. When they show again, they count up from it to the present number and call `synCollectedNumItem` or
    // `synCollectedNumAlert`.
    int getCollectedNumDisplayItem() const { return shownByItem; }
    int getCollectedNumDisplayAlert() const { return shownByAlert; }
    bool isSynedItem() const { return shownByItem == collected; }
    bool isSynedAlert() const { return shownByAlert == collected; }
    void synCollectedNumItem();
    void synCollectedNumAlert();
    bool isFullDisplayItem() const;
    bool isFullDisplayAlert() const;

    // Whether a won level shows the bank's animation although the bank was full before: at most three times a day.
    bool shouldShowFullCollectAni() const;
    void didShowFullCollectAni();

    // Attaches a `PiggyPurchaseData` to the transaction and goes on to the next stage.
    void completePurchaseWithTransaction(IAPTransaction* transaction);

    // For a purchase that was paid out before the process ended: goes on to the next stage unless that was saved too.
    void repeatPurchase(IAPTransaction* transaction);
    void doUpgradePiggy();                                  // empties the bank and goes on to the next stage

private:
    bool isFilled(int count) const;

    bool open = false;
    bool autoPopup = false;
    double autoPopupDate = 0;                               // seconds since 1970; 0: never
    int purchaseNum = 0;
    int collected = 0;
    int stage = 1;
    int fullShownToday = 0;
    double fullShownDate = 0;
    int shownByItem = 0;
    int shownByAlert = 0;
};
