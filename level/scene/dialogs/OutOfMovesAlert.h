#pragma once

#include <map>

#include "board/candylayer/CandyLayer.h"
#include "level/scene/dialogs/LevelAlertBase.h"

class EventCardBase;

// Shown when no moves are left, but goals are. It sells more moves for jewels or a video, or with an offer on a card
// beside it. It only records what the player chose: `GameLayer` acts on that when the dialog has closed.
class OutOfMovesAlert : public LevelAlertBase {
public:
    static OutOfMovesAlert* create(GameData* data) { return data ? createAlert<OutOfMovesAlert>(data) : nullptr; }
    explicit OutOfMovesAlert(GameData* data);
    ~OutOfMovesAlert() override;

    static constexpr int kVideoMoves = 3;                   // moves for watching a video

    // What a play-on (more moves after the last one) costs and brings. `count` is how many the level had before.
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
    void checkCard();                                       // removes the card when its offer is no longer valid

    void playOnAction();
    void watchAction();
    void awaitRewardBehind(AlertBase* dialog);              // call it before pushing `dialog`

    // Purchases
    void specialOfferAction(EventCardBase* card);
    void purchaseCompleted();
    void checkPendingTransactions();                        // shows the next order or failure that is still to be shown
    void replaceWith(AlertBase* alert);                     // the level goes on when `alert` has closed

    engine::RefPtr<GameData> gameData;
    bool canWatchVideo;
    bool isAwaitingReward = false;                          // for a video that was started here
    bool isDeliveringPurchase = false;                      // buttons do nothing meanwhile
    EventCardBase* eventCard = nullptr;                     // a child; null without one
    bool isPlayOn = false, isVideoPlayOn = false, isClose = false;
};
