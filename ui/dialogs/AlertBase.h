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
    // Posted with the dialog when it starts to come or go; after a push or pop also with the dialog that comes next.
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

    virtual int alertTag() { return kAlertTag; }    // with another tag, screens don't count it as open

    // Where the counters rest.
    virtual engine::Vec2 getJewelMenuItemPos();
    virtual engine::Vec2 getCoinMenuItemPos();
    virtual engine::Vec2 getLivesMenuItemPos();
    virtual engine::Vec2 getScrewBatteryMenuItemPos();

    // Around a rewarded video: no button works until its result is known.
    virtual void enableMenuForVideoAd();
    virtual void disableMenuForVideoAd();

    // The frame loads the sheets and drops them, with the background and the animations, when the dialog goes.
    void loadResources() override;
    void unloadResources() override;
    engine::Node* getBGNode() override;             // the background picture; null without a name
    float alertContainerScale() override;
    bool onKeyBackAction() override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;

protected:
    // The sheet of dialogs is always there, and that of the counters when one shows.
    explicit AlertBase(std::string background = "", std::vector<std::string> sheets = {});

    // Fills the dialog. `rebuild` calls it again on an open one, say in another language: then the container is new,
    // and what the last call put into it is gone.
    virtual void build() {}
    void rebuild();

    // For `build`, a line a thing. Positions are the container's. Nothing here gives null: without its file a thing is
    // empty. Buttons and titles keep their words inside themselves; see `ScreenUtil` for more pieces.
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
    VideoButton* addVideoButton(engine::Node* content, bool small, const engine::Vec2& position);  // `watchVideo`
    engine::MenuItem::Callback closing();           // calls `closeAction`

    // Calls the function at each event of the name while the dialog is in the scene. It ends with what `build` has
    // built.
    void listen(const std::string& event, const std::function<void(lumaro2d::LMEvent*)>& function);

    // Leaves without a sound: back to the dialog that pushed this one, or for good.
    void leave();

    // Asks for a rewarded video and locks the buttons until it has ended, at most for some seconds. False when there is
    // none.
    bool watchVideo();
    bool showVideo();                               // the same without the button's sound

    // See `ScreenUtil`. With too few jewels the store comes, and this dialog returns after it.
    bool payWithJewels(int price, TADiamondConsume scene, const std::function<void()>& handOver,
                       const std::function<lumaro2d::LMAlertBase*()>& createStore);

    // Options, read by `init` and, for the videos, when the dialog enters the scene.
    bool listenVideoAds = false;
    bool showJewelItem = false;
    bool showCoinItem = false;
    bool showLivesItem = false;
    bool showScrewBatteryItem = false;
    bool closeWhenTouchOutside = true;
    bool fillsWindow = false;                       // no background: the container is the window, and all is beside it
    SoundEffect showSound = kSoundAlert;

    // Start the movements of an entrance or exit and give the seconds until the dialog has come or gone. A dialog with
    // a way of its own overrides them; then the shadow is its business too (`fadeShadowIn`). See also `Entrance`.
    virtual float playEntrance(Animation from);
    virtual float playExit(Animation to);

    // The last steps of showing and dismissing: the counters slide with the dialog, and everyone is told.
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
    bool isVideoPaid = false;                       // the last one, until the next begins
    lumaro2d::LMSpriteFrameLoader spriteFrameLoader;

private:
    void fill();
    void createCounters();
    engine::Vec2 getCounterPos(float safeLeft, int before);                 // behind so many others
    std::vector<std::pair<CounterItem*, engine::Vec2>> getCounters();       // those shown, each with its place
    void finishVideo();
    void waitForPictures();
    void comeWhenLoaded();

    std::string background;
    std::vector<std::string> sheets;
    std::vector<UISpineFileID> animations;          // to unload
};

// For the `create` of a dialog: the arguments go to its constructor. Null when its `init` fails.
template <class Alert, class... Args>
Alert* createAlert(Args&&... args) {
    auto* alert = new Alert(std::forward<Args>(args)...);
    return engine::finishCreate(alert, alert->init());
}
