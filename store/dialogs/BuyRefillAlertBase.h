#pragma once

#include <string>

#include "store/dialogs/SellingAlertBase.h"
#include "store/jewelstore/JewelStoreAlert.h"

namespace lumaro2d {
class LMLabelSpriteFrame;
}
class RefillData;
class Reward;

// Sells what time refills to those who don't want to wait: all of it for jewels, a little for a video, and a period
// without limit for money. Lives and the battery of the screw levels have the same dialog in different pictures.
class BuyRefillAlertBase : public SellingAlertBase {
public:
    ~BuyRefillAlertBase() override;

    void refillAction(engine::Ref* sender);
    void buyAction(engine::Ref* sender);
    virtual void playAction(engine::Ref* sender);
    void refreshAfterVideo() override;
    float alertContainerScale() override;

protected:
    // How the two dialogs differ on screen. Lengths are as screens are drawn (see `px`). Heights on the card count from
    // its middle, that of the button downwards.
    struct Look {
        std::string picture;                        // "heart" or "battery", which the names of its pictures begin with
        std::string digits;                         // the folder of the number's digits
        engine::Vec2 number, unlimited;             // places, seen from the middle of the picture
        std::string card;
        engine::Color4 cardOutline;
        float cardTitle, cardInfo, cardButton;
        int price;                                  // jewels
        TADiamondConsume payment;
    };

    BuyRefillAlertBase(const std::string& source, Look look);

    void build() override;
    void refresh();                                 // shows what time, a video or a purchase has changed

    virtual RefillData* getRecord() const = 0;
    virtual void updateRecord() = 0;                // adds what time has refilled
    virtual double getSecondsToNext() const = 0;
    virtual int getVideosLeft() const = 0;          // today
    virtual double getVideoWait() const = 0;        // seconds until there are videos again
    virtual engine::Node* createVideoIcon();

    bool isFromMainScreen() const;
    void holdReward(Reward* reward);                // the counter of the dialog follows a moment later

    const std::string source;                       // names the screen that opened it

private:
    void addRefillButton();
    void addUnlimitedCard();
    void addVideoButton();
    void addTexts();
    void refreshNumber(bool unlimited);
    void refreshTexts(bool unlimited, bool full);
    JewelStoreAlert::Source getStoreSource() const;

    const Look look;

    // Children. There is a video button only for players who are offered videos.
    UISpineAnimation* light = nullptr;
    engine::Node *picture = nullptr, *unlimitedSign = nullptr, *nextRow = nullptr;
    lumaro2d::LMLabelSpriteFrame* number = nullptr;
    ScaleMenuItem *refillButton = nullptr, *playButton = nullptr;
    VideoButton* videoButton = nullptr;
    AutoLocalizeLabel *fullLabel = nullptr, *timeLabel = nullptr, *unlimitedLabel = nullptr;
};
