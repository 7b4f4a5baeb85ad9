#include "ui/dialogs/AlertBase.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"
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
#include "ui/toolkit/LMActionCommon.h"
#include "ui/toolkit/LMCallFuncO.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"
#include "ui/widgets/DeviceUtil.h"

using namespace engine;
using namespace lumaro2d;

static void post(const char* event, LMAlertBase* alert) { LMEventCenter::sharedInstance()->postEvent(event, alert); }

AlertBase::AlertBase() = default;

AlertBase::~AlertBase() = default;

bool AlertBase::init() {
    if (!LMAlertBase::init()) return false;
    setAnimation(Animation::Pop);
    createCounters();
    if (closeWhenTouchOutside) {
        const Vec2 centre = containerNode->getPosition();
        const Size size = containerNode->getContentSize();
        const Vec2 extent = Vec2(size.width, size.height) * alertContainerScale();
        contentRects = {{centre - extent / 2.0f, {extent.x, extent.y}}};
    }
    enableKeyboard();
    return true;
}

void AlertBase::loadResources() { spriteFrameLoader.load("MainMenuLayer/TopInfoNode", LMTextureFormat::PvrCcz); }

float AlertBase::alertContainerScale() { return DeviceUtil::getAlertScaleForPad(); }

// Counters

// Those that stand already stay when the dialog is built anew.
void AlertBase::createCounters() {
    Menu* bar = Menu::create();
    addChild(bar, 11);
    const auto add = [this, bar](CounterItem* counter, const Vec2& place) {
        counter->setPosition(place);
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

// Coming and going

void AlertBase::showInNode(Node* node, Animation from) {
    if (!canShowIn(node)) return;
    SoundManager::playEffect(kSoundAlert);
    if (from == Animation::Pop) popIn(node);
    else LMAlertBase::showInNode(node, from);
    if (getParent()) announceShow();                // else it has gone again in its own callback
}

void AlertBase::announceShow() {
    setTag(alertTag());
    for (const auto& [counter, place] : getCounters()) {
        counter->refresh();
        counter->setPosition(place + Vec2(0, px(250) * alertContainerScale()));
        counter->slideIn(place);
    }
    post(kEventAlertWillShow, this);
}

// Quicker than the framework's.
void AlertBase::popIn(Node* node) {
    constexpr float kSeconds = 0.43f;
    beginShow();
    fadeShadowIn(kSeconds);
    containerNode->stopActions();
    containerNode->setOpacity(0);
    containerNode->setScale(0.7f);
    containerNode->run(LMActionCommon::scaleUp(alertContainerScale()));
    addToNode(node);
    endShowAfter(kSeconds);
}

void AlertBase::dismiss(Animation to) {
    if (!canDismiss()) return;
    if (to == Animation::Pop && getParent()) popOut();
    else LMAlertBase::dismiss(to);
    announceDismiss();
}

void AlertBase::announceDismiss() {
    for (const auto& [counter, place] : getCounters()) {
        counter->setPosition(place);
        counter->slideOut(place, alertContainerScale());
    }
    post(kEventAlertWillDismiss, this);
}

void AlertBase::popOut() {
    constexpr float kSeconds = 0.23f;
    beginDismiss();
    fadeShadowOut(kSeconds);
    containerNode->run(LMActionCommon::scaleDown(alertContainerScale()));
    endDismissAfter(kSeconds);
}

// The stack

void AlertBase::pushAlert(LMAlertBase* child, Animation out, Animation in) {
    const RefPtr<LMAlertBase> kept(child);
    if (push(child, out, in) && !child->getParent()) post(kEventAlertWillShow, child);     // it shows later
}

void AlertBase::popAlert(Animation out, Animation in) {
    if (pop(out, in)) post(kEventAlertWillShow, getParentAlert());
}

void AlertBase::popToGrandParentAlert(Animation out, Animation in) {
    LMAlertBase* grandParent = getParentAlert() ? getParentAlert()->getParentAlert() : nullptr;
    if (!grandParent || !canDismiss()) return;
    goBackTo(grandParent, out, in);
    post(kEventAlertWillShow, grandParent);
}

// Closing

void AlertBase::closeAction(Ref*) {
    SoundManager::playButtonEffect();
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
    listen(kAdVideoCallbackEventCompleted, &AlertBase::videoAdsDidCompleted);
    listen(kAdVideoCallbackEventDidCache, &AlertBase::videoAdsDidCache);
    listen(kAdVideoCallbackEventDidDismiss, &AlertBase::videoAdsDidDismiss);
    listen(kAdVideoCallbackEventDidShowFailed, &AlertBase::videoAdsShowFailed);
    const bool videosOpen = DataManager::currentUser()->getVideoData()->isOpen();
    if (videosOpen && !AdManager::isAdVideoCached(true)) AdManager::prepareAdVideo();
}

// A video's end won't be heard any more, so its buttons come back now.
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

void AlertBase::finishVideo() {
    callAfter(0.1f, [this] {
        enableMenuForVideoAd();
        refreshAfterVideo();
    });
}

void AlertBase::videoAdsDidCompleted(LMEvent* event) {
    run(Sequence::create({Delay::create(0.2f), Call::create([this] { enableMenuForVideoAd(); }),
                          LMCallFuncO::create([this](Ref* sender) { videoAdsDidCompletedCallback(sender); }, event)}));
}

void AlertBase::videoAdsDidCompletedCallback(Ref*) { refreshAfterVideo(); }
