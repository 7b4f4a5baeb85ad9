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

// The base class of all dialogs. A dialog closes by its close button, the back key or a tap beside its content. It can
// show counters along the top of the window, and can offer a rewarded video: one that the player watches for a reward.
// A subclass gives its background, sprite sheets and options in the constructor, and adds its content in `build`:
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
    // Posted when a dialog starts to appear or disappear, with the dialog as user data. A push or pop posts the first
    // event for the next dialog at once, even if that dialog appears later.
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

    // `out` is the animation with which this dialog disappears, `in` the one with which the next dialog appears. If
    // both are `Pop`, the next dialog waits until this one has disappeared.
    using lumaro2d::LMAlertBase::pushAlert;
    virtual void pushAlert(lumaro2d::LMAlertBase* child, Animation out, Animation in);
    using lumaro2d::LMAlertBase::popAlert;
    virtual void popAlert(Animation out, Animation in);
    virtual void popToGrandParentAlert(Animation out, Animation in);
    bool getIsPushBack() const { return isPushBack; }

    // Called for dialogs with `listenVideoAds`. `refreshAfterVideo` is called after each of these events.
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

    // The positions of the counters while the dialog is shown.
    virtual engine::Vec2 getJewelMenuItemPos();
    virtual engine::Vec2 getCoinMenuItemPos();
    virtual engine::Vec2 getLivesMenuItemPos();
    virtual engine::Vec2 getScrewBatteryMenuItemPos();

    // Called around a rewarded video, so that no button works until its result is known.
    virtual void enableMenuForVideoAd();
    virtual void disableMenuForVideoAd();

    // `init` loads the sprite sheets. They are freed with the dialog, as are the background and the animations.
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

    // Adds the content. `rebuild` removes it from an open dialog and calls `build` again, say in another language.
    virtual void build() {}
    void rebuild();

    // `build` calls these, one for each thing on the dialog. Positions are in the container's points. None of them
    // returns null: a thing whose file is missing is empty. Words that are too wide for a title or button are made
    // smaller. `ScreenUtil` has more pieces.
    float middle() const;                           // x of the container's middle
    AutoLocalizeLabel* addTitle(const std::string& key, const TextSizes& sizes, const engine::Vec2& position,
                                const TextStyle& style = TextEffect::Title);
    AutoLocalizeLabel* addText(const std::string& key, const TextSizes& sizes, const TextStyle& style,
                               const engine::Vec2& position, const TextBounds& bounds = {});
    AutoLocalizeLabel* addLiteralText(const std::string& words, const TextSizes& sizes, const TextStyle& style,
                                      const engine::Vec2& position, const TextBounds& bounds = {});
    engine::Sprite* addPicture(const std::string& frame, const engine::Vec2& position, int z = 0);
    UISpineAnimation* addAnimation(UISpineFileID file, const std::string& clip, bool loop,
                                   const engine::Vec2& position, int z = 0);
    ScaleMenuItem* addButton(const std::string& frame, const std::string& key, const TextSizes& sizes,
                             const TextStyle& style, const engine::Vec2& position,
                             const engine::MenuItem::Callback& callback, bool idle = false);
    ScaleMenuItem* addButton(const std::string& frame, engine::Node* content, const engine::Vec2& position,
                             const engine::MenuItem::Callback& callback, bool idle = false);
    ScaleMenuItem* addCloseButton(const engine::Vec2& position, const std::string& frame = "AlertBase/btn_close.png");
    VideoButton* addVideoButton(engine::Node* content, engine::Node* loading, bool small,
                                const engine::Vec2& position);      // calls `watchVideo`
    engine::MenuItem::Callback getCloseCallback();  // calls `closeAction`

    // Calls the function at each event of this name while the dialog is in the scene. `rebuild` ends that.
    void listen(const std::string& event, const std::function<void(lumaro2d::LMEvent*)>& function);

    // Closes the dialog without a sound. If another dialog has pushed this one, that dialog returns.
    void closeSilently();

    // Asks for a rewarded video and locks the buttons until it has ended, at most for some seconds. False when no video
    // starts.
    bool watchVideo();
    bool showVideo();                               // the same without the button's sound

    // Like `ScreenUtil::payWithJewels`. With too few jewels it opens the store, and this dialog returns after it.
    bool payWithJewels(int price, TADiamondConsume scene, const std::function<void()>& handOver,
                       const std::function<lumaro2d::LMAlertBase*()>& createStore);

    // Options, to be set in the constructor.
    bool listenVideoAds = false;
    bool showJewelItem = false;
    bool showCoinItem = false;
    bool showLivesItem = false;
    bool showScrewBatteryItem = false;
    bool closeWhenTouchOutside = true;
    bool fillsWindow = false;                       // as large as the window: every tap counts as outside
    SoundEffect showSound = kSoundAlert;

    // Start the animation with which the dialog appears or disappears, and return its seconds. A dialog with an
    // animation of its own overrides them, and then has to fade the shadow too (`fadeShadowIn`). See also `Entrance`.
    virtual float playEntrance(Animation from);
    virtual float playExit(Animation to);

    // The last steps of `showInNode` and `dismiss`: the counters slide in or out, and the event is posted.
    virtual void announceShow();
    virtual void announceDismiss();

    // The counters; null unless their option is set. They can't be tapped until the dialog enables them.
    engine::RefPtr<MainJewelItem> jewelItem;
    engine::RefPtr<MainCoinItem> coinItem;
    engine::RefPtr<MainLivesItem> livesItem;
    engine::RefPtr<MainScrewBatteryItem> screwBatteryItem;

    // A touch is a tap beside the content when it neither begins nor ends in one of the rectangles and doesn't move.
    bool isInContent(const engine::Vec2& world) const;
    std::vector<engine::Rect> contentRects;         // in the dialog's own points
    float touchMoveThreshold = 5;                   // a touch that moves so many points is no tap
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
    void showWhenLoaded();

    std::string background;
    std::vector<std::string> sheets;
    std::vector<UISpineFileID> animations;          // their files are unloaded when the dialog is destroyed
};

// For the `create` of a dialog: the arguments go to its constructor. Null when its `init` fails.
template <class Alert, class... Args>
Alert* createAlert(Args&&... args) {
    auto* alert = new Alert(std::forward<Args>(args)...);
    return engine::finishCreate(alert, alert->init());
}
