#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/ui/MenuItem.h"
#include "services/analytics/TATypes.h"
#include "services/sound/SoundTypes.h"
#include "ui/animation/UISpineRes.h"
#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

namespace engine {
class Sprite;
}
namespace lumaro2d {
class LMEvent;
}
class AutoLocalizeLabel;
class CounterItem;
class MainCoinItem;
class MainJewelItem;
class MainLivesItem;
class MainScrewBatteryItem;
class ScaleMenuItem;
class UISpineAnimation;
class VideoButton;

// Every dialog of the game. It closes by its close button, the back key or a tap beside its content, can show counters
// along the top of the window, and can wait for a rewarded video.
// A subclass gives its background, its sheets and its options in the constructor and says in `build` what is on it:
//
//     ExitAlert::ExitAlert() : AlertBase("AlertBG/ExitAlertBG1.webp", {"AlertLayer/Game/ExitGameAlert"}) {}
//
//     void ExitAlert::build() {
//         addTitle("ExitGameAlert.title", {100}, {middle(), px(985)});
//         addCloseButton(px(1468, 945));
//         …
//     }
//
//     ExitAlert* ExitAlert::create() { return createAlert<ExitAlert>(); }
class AlertBase : public lumaro2d::LMAlertBase {
public:
    // Posted with the dialog that starts to come or go; after a push or pop also with the dialog that comes next.
    static constexpr const char* kEventAlertWillShow = "kEventAlertWillShow";
    static constexpr const char* kEventAlertWillDismiss = "kEventAlertWillDismiss";

    // The node tag by which screens find the open dialog.
    static constexpr int kAlertTag = 1000;

    ~AlertBase() override;
    bool init() override;

    using lumaro2d::LMAlertBase::showInNode;
    void showInNode(engine::Node* node, Animation animation) override;
    using lumaro2d::LMAlertBase::dismiss;
    void dismiss(Animation animation) override;

    // `out` is how this dialog goes, `in` how the next one comes. If both are `Pop`, the next one waits until this one
    // has gone.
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
    virtual void videoAdsDidCompletedCallback(engine::Ref* sender);         // gives the reward; the sender is the event

    // The close button's action. Back key and tap beside the content call it with null while the menu is enabled.
    virtual void closeAction(engine::Ref* sender);

    virtual void jewelMenuItemAction(engine::Ref*) {}
    virtual void coinMenuItemAction(engine::Ref*) {}
    virtual void livesMenuItemAction(engine::Ref*) {}
    virtual void screwBatteryMenuItemAction(engine::Ref*) {}

    virtual int alertTag() { return kAlertTag; }    // screens count only a dialog with `kAlertTag` as open

    // Where the counters rest.
    virtual engine::Vec2 getJewelMenuItemPos();
    virtual engine::Vec2 getCoinMenuItemPos();
    virtual engine::Vec2 getLivesMenuItemPos();
    virtual engine::Vec2 getScrewBatteryMenuItemPos();

    // Called around a rewarded video, so that no button works until its result is known.
    virtual void enableMenuForVideoAd();
    virtual void disableMenuForVideoAd();

    // `init` loads the sheets. They are dropped, with the background and the animations, when the dialog goes.
    void loadResources() override;
    void unloadResources() override;
    engine::Node* getBGNode() override;             // null without a background, unless `fillsWindow`
    float alertContainerScale() override;
    bool onKeyBackAction() override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;

protected:
    // `sheets` needn't name the sheet of all dialogs and that of the counters: they are loaded anyway.
    explicit AlertBase(std::string background = "", std::vector<std::string> sheets = {});

    // Fills the dialog. `rebuild` calls it again on an open one, say in another language: then the container is new,
    // and what the last call put into it is gone.
    virtual void build() {}
    void rebuild();

    // `build` calls these, one for each thing on the dialog. Positions are in the container's points. None of them
    // returns null: a thing whose file is missing is empty. Words that are too wide for a title or button are made
    // smaller. `ScreenUtil` has more pieces.
    float middle() const;                           // x of the container's middle
    AutoLocalizeLabel* addTitle(const std::string& key, const TextSizes& sizes, const engine::Vec2& position,
                                const TextStyle& style = TextEffect::Title);
    AutoLocalizeLabel* addText(const std::string& key, const TextSizes& sizes, const TextStyle& style,
                               const engine::Vec2& position, const TextRoom& room = {});
    AutoLocalizeLabel* addWords(const std::string& words, const TextSizes& sizes, const TextStyle& style,
                                const engine::Vec2& position, const TextRoom& room = {});
    engine::Sprite* addPicture(const std::string& frame, const engine::Vec2& position, int z = 0);
    UISpineAnimation* addAnimation(UISpineFileID file, const std::string& clip, bool loop,
                                   const engine::Vec2& position, int z = 0);
    ScaleMenuItem* addButton(const std::string& frame, const std::string& key, const TextSizes& sizes,
                             const TextStyle& style, const engine::Vec2& position,
                             const engine::MenuItem::Callback& callback, bool idle = false);
    ScaleMenuItem* addButton(const std::string& frame, engine::Node* content, const engine::Vec2& position,
                             const engine::MenuItem::Callback& callback, bool idle = false);
    ScaleMenuItem* addCloseButton(const engine::Vec2& position, const std::string& frame = "AlertBase/btn_close.png");
    VideoButton* addVideoButton(engine::Node* content, bool small, const engine::Vec2& position);  // calls `watchVideo`
    engine::MenuItem::Callback closing();           // calls `closeAction`

    // Calls the function at each event of this name while the dialog is in the scene. `rebuild` ends that.
    void listen(const std::string& event, const std::function<void(lumaro2d::LMEvent*)>& function);

    // Leaves without a sound: back to the dialog that pushed this one, or for good.
    void leave();

    // Asks for a rewarded video and locks the buttons until it has ended, at most for some seconds. False when no video
    // starts.
    bool watchVideo();
    bool showVideo();                               // the same without the button's sound

    // Like `ScreenUtil::payWithJewels`. With too few jewels it opens the store, and this dialog returns after it.
    bool payWithJewels(int price, TADiamondConsume scene, const std::function<void()>& handOver,
                       const std::function<lumaro2d::LMAlertBase*()>& createStore);

    // Options, read by `init` and, for the videos, when the dialog enters the scene.
    bool listenVideoAds = false;
    bool showJewelItem = false;
    bool showCoinItem = false;
    bool showLivesItem = false;
    bool showScrewBatteryItem = false;
    bool closeWhenTouchOutside = true;
    bool fillsWindow = false;                       // the container is as large as the window; a tap anywhere is beside it
    SoundEffect showSound = kSoundAlert;

    // Start the movements of an entrance or exit and give the seconds until the dialog has come or gone. A dialog with
    // a way of its own overrides them; then the shadow is its business too (`fadeShadowIn`). See also `Entrance`.
    virtual float playEntrance(Animation from);
    virtual float playExit(Animation to);

    // The last steps of showing and dismissing: the counters slide with the dialog, and the event is posted.
    virtual void announceShow();
    virtual void announceDismiss();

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
    bool isVideoPaid = false;                       // the last video has given its reward
    lumaro2d::LMSpriteFrameLoader spriteFrameLoader;

private:
    void fill();
    void createCounters();
    engine::Vec2 getCounterPos(float safeLeft, int before);                 // `before` counts the counters to its left
    std::vector<std::pair<CounterItem*, engine::Vec2>> getCounters();       // those shown, each with its place
    void finishVideo();
    void waitForPictures();
    void comeWhenLoaded();

    std::string background;
    std::vector<std::string> sheets;
    std::vector<UISpineFileID> animations;          // their files are unloaded when the dialog goes
};

// For the `create` of a dialog: the arguments go to its constructor. Null when its `init` fails.
template <class Alert, class... Args>
Alert* createAlert(Args&&... args) {
    auto* alert = new Alert(std::forward<Args>(args)...);
    return engine::finishCreate(alert, alert->init());
}
