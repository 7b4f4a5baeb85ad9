#pragma once

#include <string>

#include "store/dialogs/SellingAlertBase.h"
#include "store/jewelstore/JewelStoreAlert.h"

namespace lumaro2d {
class LMLabelSpriteFrame;
}
class RefillData;
class Reward;

// The dialog that sells lives or the battery of the screw levels. Both refill with time. A player who doesn't want to
// wait gets all of it for jewels, a little for a video, or a time without limit for real money.
class BuyRefillAlertBase : public SellingAlertBase {
public:
    ~BuyRefillAlertBase() override;

    void refillAction(engine::Ref* sender);
    void buyAction(engine::Ref* sender);
    virtual void playAction(engine::Ref* sender);
    void refreshAfterVideo() override;
    float alertContainerScale() override;

protected:
    // What differs between lives and battery. Lengths are for `px`. `cardTitle` and `cardInfo` are heights above the
    // middle of the card, `cardButton` is a distance below it.
    struct Variant {
        std::string picture;                        // "heart" or "battery": the beginning of its pictures' names
        std::string digits;                         // the folder with the pictures of the digits
        engine::Vec2 number, unlimited;             // offsets from the middle of the picture
        std::string card;
        engine::Color4 cardOutline;
        float cardTitle, cardInfo, cardButton;
        int price;                                  // jewels
        TADiamondConsume payment;
    };

    BuyRefillAlertBase(const std::string& source, Variant variant);

    void build() override;
    void refresh();                                 // shows what time, a video or a purchase has changed

    virtual RefillData* getRecord() const = 0;
    virtual void updateRecord() = 0;                // adds what time has refilled
    virtual double getSecondsToNext() const = 0;
    virtual int getVideosLeft() const = 0;          // today
    virtual double getVideoWait() const = 0;        // seconds until there are videos again
    virtual engine::Node* createVideoIcon();

    bool isFromMainScreen() const;
    void holdReward(Reward* reward);                // this dialog shows the reward a moment later

    const std::string source;                       // names the screen that opened it

private:
    void addRefillButton();
    void addUnlimitedCard();
    void addVideoButton();
    void addTexts();
    void refreshNumber(bool unlimited);
    void refreshTexts(bool unlimited, bool full);
    JewelStoreAlert::Source getStoreSource() const;

    const Variant variant;

    // Children. There is a video button only for players who are offered videos.
    UISpineAnimation* light = nullptr;
    engine::Node *picture = nullptr, *unlimitedSign = nullptr, *nextRow = nullptr;
    lumaro2d::LMLabelSpriteFrame* number = nullptr;
    ScaleMenuItem *refillButton = nullptr, *playButton = nullptr;
    VideoButton* videoButton = nullptr;
    AutoLocalizeLabel *fullLabel = nullptr, *timeLabel = nullptr, *unlimitedLabel = nullptr;
};
