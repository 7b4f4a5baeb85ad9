#pragma once

#include <map>

#include "board/candylayer/CandyLayer.h"
#include "level/scene/dialogs/LevelAlertBase.h"

class EventCardBase;
class IAPProduct;
class IAPTransaction;

// Shown when no moves are left, but goals are: sells more moves for jewels or a video, or with an offer on a card
// beside it. It only says what the player chose; the level does the rest when the dialog has gone.
class OutOfMovesAlert : public LevelAlertBase {
public:
    static OutOfMovesAlert* create(GameData* data) { return createAlert<OutOfMovesAlert>(data); }
    explicit OutOfMovesAlert(GameData* data);
    ~OutOfMovesAlert() override;

    static constexpr int kVideoMoves = 3;                   // what a play-on by a video brings

    // What a play-on costs and brings. `count` is how many there were before it in the level.
    static int getCostJewel(int count);
    static int getAddMoves(int count);
    static std::map<ItemType, int> getAddItems(int count);

    virtual bool getIsPlayOn() const { return isPlayOn; }
    virtual void setIsPlayOn(bool value) { isPlayOn = value; }
    virtual bool getIsVideoPlayOn() const { return isVideoPlayOn; }     // paid for by the video
    virtual void setIsVideoPlayOn(bool value) { isVideoPlayOn = value; }
    virtual bool getIsClose() const { return isClose; }                 // the player gave up
    virtual void setIsClose(bool value) { isClose = value; }

    float alertContainerScale() override;
    void didShow() override;
    void videoAdsDidCompletedCallback(engine::Ref* sender) override;
    void closeAction(engine::Ref* sender) override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

protected:
    void build() override;
    float playEntrance(Animation from) override;

private:
    // Content
    void addPlayOnButtons();
    void initItems();
    engine::Sprite* getMovesSprite(int moves) const;
    engine::Sprite* getItemSprite(ItemType item) const;
    static void doIconAni(engine::Sprite* icon);
    void addCard();
    void checkCard();                                       // removes it when it no longer sells what it shows

    void playOnAction();
    void watchAction();

    // Purchases
    void specialOfferAction(EventCardBase* card);
    void purchaseCompleted(lumaro2d::LMEvent* event);
    void deliver(IAPTransaction* transaction);
    void purchaseFailed(lumaro2d::LMEvent* event);
    void checkPendingTransactions();
    void makeWayFor(AlertBase* alert);                      // the play goes on when that dialog has gone

    engine::RefPtr<GameData> gameData;
    bool canWatchVideo;
    bool isDeliveringPurchase = false;                      // buttons do nothing meanwhile
    EventCardBase* eventCard = nullptr;                     // a child; null without one
    bool isPlayOn = false, isVideoPlayOn = false, isClose = false;
};
