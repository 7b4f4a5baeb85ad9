#pragma once

#include "framework/archive/LMCoding.h"

class GameData;
class IAPProduct;
class IAPTransaction;
enum IAPProductID : int;

// The player's special offer: a discounted product, on sale for 48 hours. It starts when a level is won or out of
// moves. What the player has paid before decides on the product. Times are seconds since 1970 on the device's clock.
class SpecialOfferData : public lumaro2d::LMCoding {
public:
    static constexpr int kUnlockLevelID = 10;
    static constexpr int kLevelMinRange = 30;               // at least this many levels lie between two offers
    static constexpr int kLevelInterval = 50;               // after the first offer, only multiples of 50 start one
    static constexpr double kOfferDuration = 172800;        // seconds
    static constexpr int kMaxOfferNum = 1;                  // offers in a row, each started by buying the one before

    static constexpr const char* kCoderKeyActiveLevelID = "1";
    static constexpr const char* kCoderKeyActiveBeginDate = "2";
    static constexpr const char* kCoderKeyActiveEndDate = "3";
    static constexpr const char* kCoderKeyLastPaidProductID = "4";
    static constexpr const char* kCoderKeyActiveProductID = "5";
    static constexpr const char* kCoderKeyActiveNum = "6";
    static constexpr const char* kCoderKeyLastPopupDate = "7";
    static constexpr const char* kCoderKeyActiveSameCount = "8";

    SpecialOfferData();
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isDefaultValue() const;

    // Starts an offer if one is due at this level. `maxPaid` is the player's largest payment in US dollars.
    void checkActiveOffer(GameData* play, float maxPaid);
    void activeOffer(GameData* play, float maxPaid);        // starts an offer, whatever the level

    // These also drop the dates of an offer whose time is over.
    bool isActive();
    IAPProductID getActiveProductID();                      // 0: none
    IAPProduct* getActiveProduct();                         // null: none, or not in the catalogue
    double getLeftTime();                                   // seconds
    double getEndDate();

    void completeTransaction(IAPTransaction* transaction);
    static IAPProductID nextSpecialOfferID(IAPProductID id);    // 0 after the last

    // Whether the main screen should open the offer's dialog by itself: once a day.
    bool shouldAutoPopup();
    void didAutoPopup();

private:
    void startPeriod();
    IAPProductID chooseProduct(float maxPaid);
    IAPProductID stepDownWhenRepeated(IAPProductID choice);

    int activeLevel = 0;                                    // where the latest offer started; 0: none ever did
    double beginDate = 0;
    double endDate = 0;
    IAPProductID lastPaidProduct;
    IAPProductID activeProduct;                             // kept when the time is over, to notice a repeated offer
    int offerNum = 0;
    int sameCount = 0;                                      // how often the same offer came again without a purchase
    double lastPopupDate = 0;
};
