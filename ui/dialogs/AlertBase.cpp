#include "ui/dialogs/AlertBase.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/platform/InputQueue.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "services/ads/AdManager.h"
#include "services/ads/AdVideoCallback.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/toolkit/LMActionCommon.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMCallFuncO.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kVideoLockTag = 5101;
static constexpr int kVideoPayTag = 5102;

static void post(const char* event, LMAlertBase* alert) { LMEventCenter::sharedInstance()->postEvent(event, alert); }

// Setup

AlertBase::AlertBase(std::string background, std::vector<std::string> sheets)
    : background(std::move(background)), sheets(std::move(sheets)) {}

AlertBase::~AlertBase() { AlertBase::unloadResources(); }

bool AlertBase::init() {
    loadResources();
    if (!LMAlertBase::init()) return false;
    setAnimation(Animation::Pop);
    createCounters();
    fill();
    enableKeyboard();
    return true;
}

void AlertBase::fill() {
    contentRects.clear();
    if (closeWhenTouchOutside && !fillsWindow) {
        const Vec2 centre = containerNode->getPosition();
        const Size size = containerNode->getContentSize();
        const Vec2 extent = Vec2(size.width, size.height) * alertContainerScale();
        contentRects = {{centre - extent / 2.0f, {extent.x, extent.y}}};
    }
    build();
}

void AlertBase::rebuild() {
    const bool enabled = menu->isEnabled();
    createContainer();
    menu->setEnabled(enabled);
    fill();
}

void AlertBase::loadResources() {
    spriteFrameLoader.load("AlertBase/AlertBase");
    if (showJewelItem || showCoinItem || showLivesItem || showScrewBatteryItem) {
        spriteFrameLoader.load("MainMenuLayer/TopInfoNode");
    }
    for (const std::string& sheet : sheets) spriteFrameLoader.load(sheet);
}

void AlertBase::unloadResources() {
    if (!background.empty()) TextureCache::remove(background);
    for (const UISpineFileID file : animations) UISpineLoader::sharedInstance()->unload(file);
    animations.clear();
}

Node* AlertBase::getBGNode() {
    if (!background.empty()) return SpriteUtil::create(background);
    if (!fillsWindow) return nullptr;
    Node* window = Node::create();
    window->setContentSize(Director::getWindowSize());
    return window;
}

float AlertBase::alertContainerScale() { return DeviceUtil::getAlertScaleForPad(); }

// Content

float AlertBase::middle() const { return containerNode->getContentSize().width / 2; }

AutoLocalizeLabel* AlertBase::addTitle(const std::string& key, const TextSizes& sizes, const Vec2& position,
                                       const TextStyle& style) {
    AutoLocalizeLabel* title = addText(key, sizes, style, position);
    title->setPerfectWidth(containerNode->getContentSize().width * 0.6f);
    return title;
}

AutoLocalizeLabel* AlertBase::addText(const std::string& key, const TextSizes& sizes, const TextStyle& style,
                                      const Vec2& position, const TextBounds& bounds) {
    return ScreenUtil::addText(containerNode, key, sizes, style, position, bounds);
}

AutoLocalizeLabel* AlertBase::addLiteralText(const std::string& words, const TextSizes& sizes, const TextStyle& style,
                                             const Vec2& position, const TextBounds& bounds) {
    return ScreenUtil::addLiteralText(containerNode, words, sizes, style, position, bounds);
}

Sprite* AlertBase::addPicture(const std::string& frame, const Vec2& position, int z) {
    return ScreenUtil::addPicture(containerNode, frame, position, z);
}

UISpineAnimation* AlertBase::addAnimation(UISpineFileID file, const std::string& clip, bool loop, const Vec2& position,
                                          int z) {
    if (std::find(animations.begin(), animations.end(), file) == animations.end()) animations.push_back(file);
    UISpineAnimation* animation = ScreenUtil::createAnimation(file, clip, loop);
    animation->setPosition(position);
    containerNode->addChild(animation, z);
    return animation;
}

ScaleMenuItem* AlertBase::addButton(const std::string& frame, const std::string& key, const TextSizes& sizes,
                                    const TextStyle& style, const Vec2& position, const MenuItem::Callback& callback,
                                    bool idle) {
    return addButton(frame, ScreenUtil::createText(key, sizes, style), position, callback, idle);
}

ScaleMenuItem* AlertBase::addButton(const std::string& frame, Node* content, const Vec2& position,
                                    const MenuItem::Callback& callback, bool idle) {
    ScaleMenuItem* button = ScreenUtil::createButton(frame, content, callback, idle);
    button->setPosition(position);
    menu->addChild(button);
    return button;
}

ScaleMenuItem* AlertBase::addCloseButton(const Vec2& position, const std::string& frame) {
    return addButton(frame, nullptr, position, getCloseCallback());
}

VideoButton* AlertBase::addVideoButton(Node* content, Node* loading, bool small, const Vec2& position) {
    auto* button = VideoButton::create(content, loading, small, [this](Ref*) { watchVideo(); });
    button->setPosition(position);
    menu->addChild(button);
    return button;
}

MenuItem::Callback AlertBase::getCloseCallback() {
    return [this](Ref* sender) { closeAction(sender); };
}

void AlertBase::listen(const std::string& event, const std::function<void(LMEvent*)>& function) {
    ScreenUtil::listen(containerNode, event, function);
}

// Counters

// Counters that exist already stay: `init` may run again on an open dialog.
void AlertBase::createCounters() {
    Menu* bar = Menu::create();
    addChild(bar, 11);
    const auto add = [this, bar](CounterItem* counter, const Vec2& position) {
        counter->setPosition(position);
        counter->setScale(alertContainerScale());
        counter->setOriginScale(alertContainerScale());
        counter->setEnabled(false);
        bar->addChild(counter);
    };
    if (showJewelItem && !jewelItem) {
        jewelItem = MainJewelItem::create([this](Ref* sender) { jewelMenuItemAction(sender); }, true);
        add(jewelItem, getJewelMenuItemPos());
    }
    if (showCoinItem && !coinItem) {
        coinItem = MainCoinItem::create([this](Ref* sender) { coinMenuItemAction(sender); });
        add(coinItem, getCoinMenuItemPos());
    }
    if (showLivesItem && !livesItem) {
        livesItem = MainLivesItem::create([this](Ref* sender) { livesMenuItemAction(sender); }, true);
        add(livesItem, getLivesMenuItemPos());
    }
    if (showScrewBatteryItem && !screwBatteryItem) {
        const auto onTap = [this](Ref* sender) { screwBatteryMenuItemAction(sender); };
        screwBatteryItem = MainScrewBatteryItem::create(onTap, false);
        add(screwBatteryItem, getScrewBatteryMenuItemPos());
    }
}

// Lives or battery stand first, then jewels, then coins.
Vec2 AlertBase::getCounterPos(float safeLeft, int before) {
    const float scale = alertContainerScale();
    return {safeLeft + px(305 + 488 * before) * scale,
            Director::getWindowSize().height - SafeEdgeUtil::getSafeTopEdge() - px(103) * scale};
}

Vec2 AlertBase::getLivesMenuItemPos() { return getCounterPos(SafeEdgeUtil::getSafeLeftEdge(), 0); }

Vec2 AlertBase::getScrewBatteryMenuItemPos() { return getLivesMenuItemPos(); }

Vec2 AlertBase::getJewelMenuItemPos() {
    const float safe = std::max(SafeEdgeUtil::getSafeLeftEdge(), SafeEdgeUtil::getSafeRightEdge());
    return getCounterPos(safe, showLivesItem || showScrewBatteryItem);
}

Vec2 AlertBase::getCoinMenuItemPos() {
    const float safe = std::max(SafeEdgeUtil::getSafeLeftEdge(), SafeEdgeUtil::getSafeRightEdge());
    return getCounterPos(safe, (showLivesItem || showScrewBatteryItem) + showJewelItem);
}

std::vector<std::pair<CounterItem*, Vec2>> AlertBase::getCounters() {
    std::vector<std::pair<CounterItem*, Vec2>> counters;
    if (jewelItem) counters.emplace_back(jewelItem, getJewelMenuItemPos());
    if (coinItem) counters.emplace_back(coinItem, getCoinMenuItemPos());
    if (livesItem) counters.emplace_back(livesItem, getLivesMenuItemPos());
    if (screwBatteryItem) counters.emplace_back(screwBatteryItem, getScrewBatteryMenuItemPos());
    return counters;
}

// Showing and dismissing

void AlertBase::showInNode(Node* node, Animation from) {
    if (!canShowIn(node)) return;
    if (showSound != kSoundNone) SoundManager::playEffect(showSound);
    beginShow();
    const float seconds = playEntrance(from);
    addToNode(node);
    endShowAfter(seconds);
    if (getParent()) announceShow();                // a callback may have removed the dialog again
}

// Keeps the dialog invisible and paused until its pictures are decoded, while the screen behind it goes on. If the
// dialog were visible, the frame would have to wait for them. With a frozen clock the frame does wait, so that every
// run is the same.
void AlertBase::waitForPictures() {
    if (!isShowing || !TextureCache::isLoading() || Clock::isFrozen()) return;
    setVisible(false);
    NodeUtil::pauseAllNodes(this);
    showWhenLoaded();
}

void AlertBase::showWhenLoaded() {
    InputQueue::call([dialog = RefPtr<AlertBase>(this)] {
        if (TextureCache::isLoading()) return dialog->showWhenLoaded();
        dialog->setVisible(true);
        NodeUtil::resumeAllNodes(dialog);
    });
}

void AlertBase::announceShow() {
    setTag(alertTag());
    for (const auto& [counter, position] : getCounters()) {
        counter->refresh();
        counter->setPosition(position + Vec2(0, px(250) * alertContainerScale()));
        counter->slideIn(position);
    }
    waitForPictures();
    post(kEventAlertWillShow, this);
}

void AlertBase::dismiss(Animation to) {
    if (!canDismiss()) return;
    beginDismiss();
    endDismissAfter(getParent() ? playExit(to) : 0);
    announceDismiss();
}

void AlertBase::announceDismiss() {
    for (const auto& [counter, position] : getCounters()) {
        counter->setPosition(position);
        counter->slideOut(position, alertContainerScale());
    }
    post(kEventAlertWillDismiss, this);
}

// `Pop` is quicker here than in `LMAlertBase`.
float AlertBase::playEntrance(Animation from) {
    if (from != Animation::Pop) return animateIn(from);
    constexpr float kSeconds = 0.43f;
    fadeShadowIn(kSeconds);
    containerNode->stopActions();
    containerNode->setOpacity(0);
    containerNode->setScale(0.7f);
    containerNode->run(LMActionCommon::scaleUp(alertContainerScale()));
    return kSeconds;
}

float AlertBase::playExit(Animation to) {
    if (to != Animation::Pop) return animateOut(to);
    constexpr float kSeconds = 0.23f;
    fadeShadowOut(kSeconds);
    containerNode->run(LMActionCommon::scaleDown(alertContainerScale()));
    return kSeconds;
}

// The stack

void AlertBase::pushAlert(LMAlertBase* child, Animation out, Animation in) {
    const RefPtr<LMAlertBase> kept(child);
    if (push(child, out, in) && !child->getParent()) post(kEventAlertWillShow, child);     // shown later, announced now
}

void AlertBase::popAlert(Animation out, Animation in) {
    if (pop(out, in)) post(kEventAlertWillShow, getParentAlert());
}

void AlertBase::popToGrandParentAlert(Animation out, Animation in) {
    LMAlertBase* grandParent = getParentAlert() ? getParentAlert()->getParentAlert() : nullptr;
    if (!grandParent || !canDismiss()) return;
    dismissAndShow(grandParent, out, in);
    post(kEventAlertWillShow, grandParent);
}

// Closing

void AlertBase::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    closeSilently();
}

void AlertBase::closeSilently() {
    if (getParentAlert()) popAlert(Animation::Right, Animation::Left);
    else dismiss();
}

bool AlertBase::onKeyBackAction() {
    if (menu->isEnabled()) closeAction(nullptr);
    return true;
}

bool AlertBase::isInContent(const Vec2& world) const {
    const auto contains = [point = toLocal(world)](const Rect& rect) { return rect.contains(point); };
    return std::any_of(contentRects.begin(), contentRects.end(), contains);
}

bool AlertBase::onTouchBegan(Touch* touch, Event*) {
    touchBeganPoint = touch->getLocation();
    touchBeganInContent = isInContent(touchBeganPoint);
    touchMoved = false;
    return true;
}

void AlertBase::onTouchMoved(Touch* touch, Event*) {
    if (glm::distance(touchBeganPoint, touch->getLocation()) >= touchMoveThreshold) touchMoved = true;
}

void AlertBase::onTouchEnded(Touch* touch, Event*) {
    if (!closeWhenTouchOutside || touchBeganInContent || touchMoved || isInContent(touch->getLocation())) return;
    if (menu->isEnabled()) closeAction(nullptr);
}

void AlertBase::onTouchCancelled(Touch*, Event*) {
    touchBeganPoint = {};
    touchBeganInContent = touchMoved = false;
}

// Rewarded videos

void AlertBase::disableMenuForVideoAd() {
    if (menuDisabledForVideo) return;
    menuDisabledForVideo = true;
    setMenuEnabled(false);
}

void AlertBase::enableMenuForVideoAd() {
    if (!menuDisabledForVideo) return;
    menuDisabledForVideo = false;
    setMenuEnabled(true);
}

void AlertBase::onEnter() {
    LMAlertBase::onEnter();
    if (!listenVideoAds) return;
    const auto listen = [this](const char* name, void (AlertBase::*handler)(LMEvent*)) {
        const auto callback = [this, handler](LMEvent* event) { (this->*handler)(event); };
        LMEventCenter::sharedInstance()->addListener(name, this, callback);
    };
    LMEventCenter::sharedInstance()->addListener(kAdVideoCallbackEventCompleted, this, [this](LMEvent* event) {
        if (!std::exchange(isVideoPaid, true)) videoAdsDidCompleted(event);     // the same video may be reported twice
    });
    listen(kAdVideoCallbackEventDidCache, &AlertBase::videoAdsDidCache);
    listen(kAdVideoCallbackEventDidDismiss, &AlertBase::videoAdsDidDismiss);
    listen(kAdVideoCallbackEventDidShowFailed, &AlertBase::videoAdsShowFailed);
    const bool videosOpen = DataManager::currentUser()->getVideoData()->isOpen();
    if (videosOpen && !AdManager::isAdVideoCached(true)) AdManager::prepareAdVideo();
}

// The end of a video won't be reported here any more, so the buttons work again from now on.
void AlertBase::onExit() {
    LMAlertBase::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
    enableMenuForVideoAd();
}

void AlertBase::videoAdsDidCache(LMEvent*) {
    callAfter(0.1f, [this] { refreshAfterVideo(); });
}

void AlertBase::videoAdsDidDismiss(LMEvent*) { finishVideo(); }

void AlertBase::videoAdsShowFailed(LMEvent*) { finishVideo(); }

// If a reward is still to be given, the buttons stay disabled until then: closing the dialog would lose it.
void AlertBase::finishVideo() {
    callAfter(0.1f, [this] {
        if (!findAction(kVideoPayTag)) enableMenuForVideoAd();
        refreshAfterVideo();
    });
}

// If the end of the video was reported first, the buttons are enabled again. They are disabled here until the reward
// is given, since closing the dialog would lose it. A dialog that is already closing gives the reward at once.
void AlertBase::videoAdsDidCompleted(LMEvent* event) {
    if (isDismissing && !isPushBack) return videoAdsDidCompletedCallback(event);
    stopAction(kVideoLockTag);
    if (menu->isEnabled()) disableMenuForVideoAd();
    run(Sequence::create({Delay::create(0.2f), Call::create([this] { enableMenuForVideoAd(); }),
                          LMCallFuncO::create([this](Ref* sender) { videoAdsDidCompletedCallback(sender); }, event)}))
        ->setTag(kVideoPayTag);
}

void AlertBase::videoAdsDidCompletedCallback(Ref*) { refreshAfterVideo(); }

bool AlertBase::watchVideo() {
    SoundManager::playButtonEffect();
    return showVideo();
}

// Checks `menuDisabledForVideo`, since buttons outside of `menu` still work during a video.
bool AlertBase::showVideo() {
    constexpr float kLongestLock = 5;               // seconds, in case no event reports the end
    if (isShowing || isDismissing || menuDisabledForVideo) return false;
    if (!AdManager::showAdVideo(true)) {
        refreshAfterVideo();
        return false;
    }
    isVideoPaid = false;
    disableMenuForVideoAd();
    stopAction(kVideoLockTag);
    run(Sequence::create({Delay::create(kLongestLock), Call::create([this] { enableMenuForVideoAd(); })}))
        ->setTag(kVideoLockTag);
    return true;
}

// Jewels

bool AlertBase::payWithJewels(int price, TADiamondConsume scene, const std::function<void()>& handOver,
                              const std::function<LMAlertBase*()>& createStore) {
    if (ScreenUtil::payWithJewels(price, scene, handOver)) return true;
    pushAlert(createStore(), Animation::Pop, Animation::Pop);
    return false;
}
