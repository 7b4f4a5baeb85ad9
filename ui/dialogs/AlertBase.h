#pragma once

#include <utility>
#include <vector>

#include "ui/toolkit/LMAlertBase.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

namespace lumaro2d {
class LMEvent;
}
class CounterItem;
class MainCoinItem;
class MainJewelItem;
class MainLivesItem;
class MainScrewBatteryItem;

// Every dialog of the game. It closes by its close button, the back key or a tap beside its content, can show counters
// along the top of the window, and can wait for a rewarded video.
// A subclass sets its options in the constructor, loads its sheets, calls `init` and then builds its content.
class AlertBase : public lumaro2d::LMAlertBase {
public:
    // Posted with the dialog when it starts to come or go; after a push or pop also with the dialog that comes next.
    static constexpr const char* kEventAlertWillShow = "kEventAlertWillShow";
    static constexpr const char* kEventAlertWillDismiss = "kEventAlertWillDismiss";

    AlertBase();
    ~AlertBase() override;
    bool init() override;

    using lumaro2d::LMAlertBase::showInNode;
    void showInNode(engine::Node* node, Animation animation) override;
    using lumaro2d::LMAlertBase::dismiss;
    void dismiss(Animation animation) override;

    // With the animations of the dialog that goes and of the one that comes. With `Pop` and `Pop` they take turns.
    using lumaro2d::LMAlertBase::pushAlert;
    virtual void pushAlert(lumaro2d::LMAlertBase* child, Animation out, Animation in);
    using lumaro2d::LMAlertBase::popAlert;
    virtual void popAlert(Animation out, Animation in);
    virtual void popToGrandParentAlert(Animation out, Animation in);
    bool getIsPushBack() const { return isPushBack; }

    // Rewarded videos, for a dialog that listens to them. `refreshAfterVideo` follows every event.
    virtual void refreshAfterVideo() {}
    virtual void videoAdsDidCache(lumaro2d::LMEvent* event);
    virtual void videoAdsDidDismiss(lumaro2d::LMEvent* event);
    virtual void videoAdsShowFailed(lumaro2d::LMEvent* event);
    virtual void videoAdsDidCompleted(lumaro2d::LMEvent* event);
    virtual void videoAdsDidCompletedCallback(engine::Ref* sender);         // the place to pay; the sender is the event

    // The close button's action. Back key and tap beside the content call it with null while the menu is enabled.
    virtual void closeAction(engine::Ref* sender);

    virtual void jewelMenuItemAction(engine::Ref*) {}
    virtual void coinMenuItemAction(engine::Ref*) {}
    virtual void livesMenuItemAction(engine::Ref*) {}
    virtual void screwBatteryMenuItemAction(engine::Ref*) {}

    virtual int alertTag() { return 1000; }         // the node's tag once it is shown

    // Where the counters rest.
    virtual engine::Vec2 getJewelMenuItemPos();
    virtual engine::Vec2 getCoinMenuItemPos();
    virtual engine::Vec2 getLivesMenuItemPos();
    virtual engine::Vec2 getScrewBatteryMenuItemPos();

    // Around a rewarded video: no button works until its result is known.
    virtual void enableMenuForVideoAd();
    virtual void disableMenuForVideoAd();

    void loadResources() override;                  // the sheet of the counters
    float alertContainerScale() override;
    bool onKeyBackAction() override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;

protected:
    // Options, read by `init` and, for the videos, when the dialog enters the scene.
    bool listenVideoAds = false;
    bool showJewelItem = false;
    bool showCoinItem = false;
    bool showLivesItem = false;
    bool showScrewBatteryItem = false;
    bool closeWhenTouchOutside = true;

    // The last steps of showing and dismissing, for dialogs that come and go in a way of their own: the counters slide
    // with the dialog, and everyone is told.
    void announceShow();
    void announceDismiss();

    // Null unless shown. They are disabled until the dialog enables them.
    engine::RefPtr<MainJewelItem> jewelItem;
    engine::RefPtr<MainCoinItem> coinItem;
    engine::RefPtr<MainLivesItem> livesItem;
    engine::RefPtr<MainScrewBatteryItem> screwBatteryItem;

    // A touch is a tap beside the content when it neither begins nor ends in one of the rectangles and doesn't move.
    bool isInContent(const engine::Vec2& world) const;
    std::vector<engine::Rect> contentRects;         // in the dialog's own points
    float touchMoveThreshold = 5;                   // points that make a tap a drag
    bool touchBeganInContent = false;
    bool touchMoved = false;
    engine::Vec2 touchBeganPoint;

    bool menuDisabledForVideo = false;
    lumaro2d::LMSpriteFrameLoader spriteFrameLoader;

private:
    void createCounters();
    engine::Vec2 getCounterPos(float safeLeft, int before);                 // behind so many others
    std::vector<std::pair<CounterItem*, engine::Vec2>> getCounters();       // that there are, and where they rest
    void popIn(engine::Node* node);
    void popOut();
    void finishVideo();
};
