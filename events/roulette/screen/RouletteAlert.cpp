#include "events/roulette/screen/RouletteAlert.h"

#include <algorithm>
#include <utility>

#include "dialogs/PersonalizedAdsAlert.h"
#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/roulette/screen/RouletteHelpLayer.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "services/ads/AdConsentCallback.h"
#include "services/ads/AdManager.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/labels/ClockText.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/RewardBubble.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static constexpr const char* kClock = "updateForTime";
static constexpr TextLook kDarkText{{255, 255, 255}, {125, 125, 125}, 5};

static RouletteData* getRoulette() { return DataManager::currentUser()->getRouletteData(); }

RouletteAlert::RouletteAlert() : AlertBase("", {"AlertLayer/Roulette/RouletteAlert", "Build/BuildMainLayer"}) {
    fillsWindow = true;
    listenVideoAds = true;
    closeWhenTouchOutside = false;
    showSound = kSoundNone;
}

RouletteAlert::~RouletteAlert() {
    for (const char* file : {"AlertLayer/Roulette/spin.webp", "AlertLayer/Roulette/spin_bg.webp", "AlertLayer/Roulette/bg.webp"}) {
        TextureCache::remove(file);
    }
}

float RouletteAlert::alertContainerScale() { return DeviceUtil::getBuildRoomLayerScale(); }

// Content

void RouletteAlert::build() {
    getRoulette()->checkResetFinishCount();
    const Size window = containerNode->getContentSize();
    bgSprite = SpriteUtil::create("AlertLayer/Roulette/bg.webp");
    bgSprite->setPosition(window.getMiddle());
    containerNode->addChild(bgSprite);
    wheelArea = Node::create();
    wheelArea->setContentSize(window);
    wheelArea->setAnchor({0.5f, 0.5f});
    wheelArea->setPosition(window.getMiddle());
    wheelArea->setCascadesOpacity(true);
    containerNode->addChild(wheelArea, 1);
    initContent();
    initBonus();
    initHub();
    initBigBonus();
    refresh();
}

void RouletteAlert::initContent() {
    const Size window = containerNode->getContentSize();
    const Vec2 centre = window.getMiddle();
    const auto add = [this](const char* file, const Vec2& place) {
        Sprite* picture = SpriteUtil::create(file);
        picture->setPosition(place);
        wheelArea->addChild(picture, 1);
        return picture;
    };
    add("AlertLayer/Roulette/spin_bg.webp", {centre.x + px(145), px(733)});
    rouletteNode = add("AlertLayer/Roulette/spin.webp", {centre.x, px(828)});
    const RefPtr<UISpineAnimation> light(addAnimation(UISpineFileID::RouletteBotAni, "Light", true, centre - px(13, 9)));
    light->detachFromParent();                      // `wheelArea` gets it, so that it fades with the wheel
    wheelArea->addChild(light, 99);
    ScreenUtil::addPicture(wheelArea, "RouletteAlert/needle.png", {centre.x - px(602), px(940)}, 2);
    ScreenUtil::addPicture(wheelArea, "RouletteAlert/btn_bg.png", {centre.x, px(828)}, 2);

    titleBg = addPicture("RouletteAlert/title_bg.png", {centre.x, centre.y + px(888)}, 7);
    titleBg->setCascadesOpacity(true);
    auto* title = AutoLocalizeSprite::createWithSpriteFrameName("RouletteAlert/title.png");
    title->setPosition(titleBg->getContentSize().getMiddle() - px(0, 160));
    titleBg->addChild(title);
    bigBonusTimeLabel = ScreenUtil::createNumber("00:00:00", 48, TextLook{{255, 255, 255}});
    bigBonusTimeLabel->setPosition(px(498, 40));
    titleBg->addChild(bigBonusTimeLabel);
    updateBigBonusTime();
    titleBg->schedule("updateBigBonusTime", 1, [this](float) { updateBigBonusTime(); });

    // These two stand in the corners of the window, whatever the scale of the rest.
    const auto toContainer = [this](const Vec2& point) { return containerNode->toLocal(toWorld(point)); };
    const float edge = SafeEdgeUtil::getSafeLeftEdge() + px(86), top = window.height - px(86);
    closeItem = addButton("RouletteAlert/btn_close.png", nullptr, toContainer({window.width - edge, top}),
                          getCloseCallback());
    helpItem = addButton("RouletteAlert/btn_help.png", nullptr, toContainer({edge, top}), [this](Ref*) { helpAction(); });

    girlAnimation = addAnimation(UISpineFileID::RouletteGirlAni, "Wait", true, centre, 6);
    textBg = addPicture("RouletteAlert/text_bg.png", centre + px(-1040, 540), 6);
    textBg->setCascadesOpacity(true);
    textLabel = ScreenUtil::addLiteralText(textBg, ScreenUtil::getText("RouletteAlert.Wheel"), 43, TextStyle(),
                                           {textBg->getContentSize().width / 2, px(163)}, {px(460), px(190)});
    textLabel->setTextColor({188, 109, 32, 255});
    tapLabel = ScreenUtil::addText(this, "Common.TapToContinue", 70, TextLook{{255, 255, 255}, {158, 4, 4}, 4}, {centre.x, px(220)});
    tapLabel->setZOrder(99);
}

// The hub in the middle of the wheel: the button for a spin, or a plate that tells why there is none now.
void RouletteAlert::initHub() {
    const Vec2 place(containerNode->getContentSize().width / 2, px(828));
    const auto createPlate = [](const char* icon) {
        Sprite* plate = SpriteUtil::createWithSpriteFrameName("RouletteAlert/btn_watch_dark.png");
        plate->setCascadesOpacity(true);
        Sprite* picture = ScreenUtil::addPicture(plate, icon, {plate->getContentSize().width / 2, px(101)});
        return std::pair(plate, picture);
    };
    const auto [dark, video] = createPlate("RouletteAlert/video_dark.png");
    const Size size = dark->getContentSize();
    ScreenUtil::addText(dark, "RouletteAlert.Spin", 72, kDarkText, {size.width / 2, px(211)})->setPerfectWidth(size.width * 0.7f);
    Node* look = Node::create();
    look->setContentSize(size);
    look->setCascadesOpacity(true);
    UISpineAnimation* light = ScreenUtil::createAnimation(UISpineFileID::RouletteButtonAni, "Light", true);
    light->setSkin(lumaro2d::LMLanguageManager::getLanguageCode(lumaro2d::LMLanguageManager::currentGameLanguage()));
    light->setPosition(size.getMiddle());
    look->addChild(light);
    watchItem = ScaleMenuItem::create(look, nullptr, dark, [this](Ref*) { watchAction(); }, true);
    watchItem->setPosition(place);
    Menu* hub = Menu::create();
    hub->addChild(watchItem);
    wheelArea->addChild(hub, 5);

    const auto [loading, circle] = createPlate("RouletteAlert/loading.png");
    circle->run(Forever::create(RotateBy::create(1.3f, 360)));
    ScreenUtil::addText(loading, "Common.Loading", {52, {{Spanish, 48}, {Turkish, 46}, {Portuguese, 44}, {French, 40}, {Italian, 38}}},
                        kDarkText, {size.width / 2, px(207)})->setPerfectWidth(size.width * 0.8f);
    const auto [waiting, clock] = createPlate("RouletteAlert/clock.png");
    coolTimeLabel = ScreenUtil::createNumber("00:00:00", 54, kDarkText);
    coolTimeLabel->setPosition({size.width / 2, px(190)});
    waiting->addChild(coolTimeLabel);
    loadingNode = loading;
    coolTimeNode = waiting;
    for (Node* state : {loadingNode, coolTimeNode}) {
        state->setPosition(place);
        wheelArea->addChild(state, 5);
    }
}

// The track to the big bonus

Vec2 RouletteAlert::getProgressPos(int step) const {
    static constexpr struct { float x, y; } kPlaces[] = {{584, 318}, {692, 452}, {792, 616}, {852, 823}, {860, 1084}};
    const auto& place = kPlaces[std::clamp(step, 1, 5) - 1];
    return {containerNode->getContentSize().width / 2 + px(place.x), px(place.y)};
}

void RouletteAlert::addProgressMark(int step) {
    if (progressMarks.size() >= step) return;
    progressMarks.add(ScreenUtil::addPicture(wheelArea, "RouletteAlert/day_" + std::to_string(step) + ".png", getProgressPos(step), 3));
}

// Removes the marks on the track when their day has ended or the box was opened.
void RouletteAlert::removeExtraProgressMarks() {
    getRoulette()->checkResetFinishCount();
    for (int last = progressMarks.size() - 1; last >= getRoulette()->getFinishedCount(); --last) {
        progressMarks.at(last)->removeFromParent();
        progressMarks.removeAt(last);
    }
}

void RouletteAlert::initBigBonus() {
    for (int step = 1; step <= getRoulette()->getFinishedCount(); ++step) addProgressMark(step);
    const RefPtr<UISpineAnimation> light(addAnimation(UISpineFileID::RouletteBoxLightAni, "Idle", true, getProgressPos(5), 4));
    light->detachFromParent();
    light->setScale(1.05f);
    wheelArea->addChild(light, 4);
    bigBonusLight = light;
    bigBonusItem = ScreenUtil::createButton("RouletteAlert/box_close.png", nullptr, [this](Ref*) { showBigBonusTipsAction(); });
    bigBonusItem->setPosition(getProgressPos(5));
    Menu* track = Menu::create();
    track->addChild(bigBonusItem);
    wheelArea->addChild(track, 5);
}

void RouletteAlert::updateBigBonusTime() {
    const double left = getRoulette()->getBigRewardsCoolTime();
    if (left > 0) bigBonusTimeLabel->setString(getClockText(left));
    if (!isRewarding) removeExtraProgressMarks();
}

// The state of the hub

void RouletteAlert::refresh() {
    RouletteData* roulette = getRoulette();
    tapLabel->setVisible(isWaitingCollect);
    watchItem->setEnabled(!isRewarding);
    if (isRewarding) {
        watchItem->stopIdleAction();
        return showHub(Hub::Spin, nullptr);
    }
    const double wait = roulette->getWatchVideoForRouletteCoolTime();
    const bool isUsedUp = roulette->getTodayWatchVideoForRouletteRemainTimes() < 1;
    if (wait > 0) showHub(Hub::Waiting, isUsedUp ? "RouletteAlert.Tomorrow" : "RouletteAlert.Later");
    else if (isUsedUp) showHub(Hub::None, nullptr);
    else if (!AdManager::isAdVideoCached(true)) showHub(Hub::Loading, nullptr);
    else showHub(Hub::Spin, "RouletteAlert.Wheel");
}

void RouletteAlert::showHub(Hub state, const char* text) {
    watchItem->setVisible(state == Hub::Spin);
    loadingNode->setVisible(state == Hub::Loading);
    coolTimeNode->setVisible(state == Hub::Waiting);
    if (text) textLabel->setString(ScreenUtil::getText(text));
    if (state == Hub::Spin && !isRewarding) watchItem->runIdleAction();
    if (state != Hub::Waiting) return unschedule(kClock);
    coolTimeLabel->setString(getClockText(getRoulette()->getWatchVideoForRouletteCoolTime()));
    if (!isScheduled(kClock)) schedule(kClock, 1, [this](float) { updateForTime(); });
}

void RouletteAlert::updateForTime() {
    const double left = getRoulette()->getWatchVideoForRouletteCoolTime();
    if (left > 0) coolTimeLabel->setString(getClockText(left));
    else refresh();
}

// Buttons

void RouletteAlert::helpAction() {
    SoundManager::playButtonEffect();
    hideBonusTip();
    if (isRewarding) return;
    if (!helpLayer) {
        helpLayer = RouletteHelpLayer::create();
        addChild(helpLayer, 100);
    }
    helpLayer->show();
}

void RouletteAlert::watchAction() {
    hideBonusTip();
    if (isRewarding) return;
    if (AdManager::isOnlyATTConsentRequired()) askForTracking();
    else watchVideo();
}

// Some platforms ask whether apps may track the player. This has to be answered before the first video. Any answer
// gives the player a spin without a video.
void RouletteAlert::askForTracking() {
    SoundManager::playButtonEffect();
    auto* alert = PersonalizedAdsAlert::create(PersonalizedAdsAlert::kTrackingPrompt);
    if (!alert) return;
    alert->setATTDisplayScene(kATTDisplaySceneVideo);
    alert->didDismissCallback = [kept = RefPtr(this)](LMAlertBase*) { kept->videoAdsDidCompletedCallback(nullptr); };
    alert->showInNode(getParent());
}

// The consent bubble is for players who get no videos, so it goes when a video has been loaded.
void RouletteAlert::refreshAfterVideo() {
    if (AdManager::isAdVideoCached(true)) hideAdConsentBubble();
    refresh();
}

// After the video the player waits for the prize, so nothing closes the dialog before it is collected.
void RouletteAlert::videoAdsDidCompleted(lumaro2d::LMEvent* event) {
    isRewarding = true;
    AlertBase::videoAdsDidCompleted(event);
}

void RouletteAlert::videoAdsDidCompletedCallback(Ref*) {
    if (isSpinning || maskLayer || isBigBonusShowing) return;       // one spin at a time
    if (helpLayer) helpLayer->dismiss();
    startSpin();
    refresh();

    auto* event = TAEventVideoAd::create(kTAVideoRoulette, getRoulette()->getTodayWatchVideoForRouletteTimesWithReset());
    event->setLevelType(DataManager::currentUser()->getNextLevelType());
    TAManager::videoAdCompleted(event);
}

void RouletteAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    hideAdConsentBubble();
    hideBonusTip();
    if (!isRewarding) closeSilently();
}

bool RouletteAlert::onKeyBackAction() {
    if (isWaitingCollect) {
        collectAction();
        return true;
    }
    return AlertBase::onKeyBackAction();
}

bool RouletteAlert::onTouchBegan(Touch* touch, Event* event) {
    hideBonusTip();
    if (!isWaitingCollect) return AlertBase::onTouchBegan(touch, event);
    collectAction();
    return true;
}

// What the box holds

void RouletteAlert::showBigBonusTipsAction() {
    SoundManager::playButtonEffect();
    if (bonusTip) hideBonusTip();
    else if (!isRewarding) showBonusTip();
}

void RouletteAlert::showBonusTip() {
    Vector<Reward*> rewards;
    for (const auto& [type, count] : getRoulette()->getBigRouletteBonusReward()) rewards.add(Reward::create(type, count));
    bonusTip = RewardBubble::create({.bubble = "RouletteAlert/tips_bg.png",
                                     .icon = [](const Reward* reward) { return "RouletteAlert/reward_" + std::to_string(reward->getID()) + ".png"; },
                                     .firstX = 113, .step = 159, .iconY = 137, .countY = 52, .countSize = 44, .iconScale = 0.73f},
                                    rewards);
    bonusTip->setAnchor({1, 0.5f});
    bonusTip->setPosition(bigBonusItem->getPosition() - px(124, 0));
    containerNode->addChild(bonusTip, 20);
    bonusTip->popIn();
}

void RouletteAlert::hideBonusTip() {
    if (const RefPtr<RewardBubble> old = std::exchange(bonusTip, nullptr)) old->popOut();
}

// Players who refused their consent to ads get no videos, so they may choose again.

void RouletteAlert::onEnter() {
    AlertBase::onEnter();
    auto* center = lumaro2d::LMEventCenter::sharedInstance();
    center->addListener(kAdConsentCallbackEventUMPDidObtain, this, [this](lumaro2d::LMEvent*) {
        callAfter(0.1f, [this] { consentUMPDidObtain(); });
    });
    center->addListener(kAdConsentCallbackEventUMPUpdateAlertDidCache, this, [this](lumaro2d::LMEvent*) {
        callAfter(1, [this] { checkDisplayAdConsent(); });
    });
}

void RouletteAlert::didShow() {
    AlertBase::didShow();
    callAfter(2, [this] { checkDisplayAdConsent(); });
}

void RouletteAlert::checkDisplayAdConsent() {
    if (!isRewarding && !AdManager::isAdVideoCached(true) && AdManager::isUMPConsentRejectedAndReadyAgain()) showAdConsentBubble();
}

void RouletteAlert::consentUMPDidObtain() {
    if (AdManager::isUMPConsentObtainedAndAccepted()) hideAdConsentBubble();
    if (!isRewarding && !AdManager::isAdVideoCached(true)) AdManager::prepareAdVideo();
}

void RouletteAlert::showAdConsentBubble() {
    if (!consentBubble) {
        consentBubble = addPicture("RouletteAlert/consent_bg.png", {middle() + px(2), px(910)}, 99);
        consentBubble->setAnchor({0.5f, 0});
        consentBubble->setCascadesOpacity(true);
        const float x = consentBubble->getContentSize().width / 2;
        ScreenUtil::addText(consentBubble, "RouletteAlert.Consent", {55, {{{Russian, Spanish, Portuguese, German, French, Vietnamese, Turkish}, 47}}},
                            TextLook{{186, 86, 6}}, {x, px(333)}, {px(800), px(220)});
        ScaleMenuItem* button = ScreenUtil::createButton(
            "RouletteAlert/btn_consent.png", ScreenUtil::createText("AboutUsText.Update", 50, TextEffect::GreenButton), [](Ref*) {
                SoundManager::playEffect(kSoundButton);
                AdManager::showUMPConsentOptionsAlert();
            });
        button->setPosition({x, px(144)});
        Menu* buttons = Menu::create();
        buttons->addChild(button);
        consentBubble->addChild(buttons);
    }
    consentBubble->setVisible(true);
    consentBubble->stopActions();
    consentBubble->setScale(0);
    consentBubble->setOpacity(0);
    consentBubble->run(Together::create({Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut), FadeTo::create(0.2f, 255)}));
}

void RouletteAlert::hideAdConsentBubble() {
    if (!consentBubble || !consentBubble->isVisible()) return;
    consentBubble->stopActions();
    consentBubble->run(Sequence::create({Together::create({ScaleTo::create(0.1f, 0.3f), FadeTo::create(0.1f, 0)}), Hide::create()}));
}

// Coming and going

float RouletteAlert::playEntrance(Animation) {
    fadeShadowIn(0.5f);
    containerNode->setOpacity(255);
    containerNode->setScale(alertContainerScale());
    Entrance::fadeIn(bgSprite);
    Entrance::slideIn(titleBg, titleBg->getPosition(), px(0, 150), 0.2f);
    Entrance::slideIn(closeItem, closeItem->getPosition(), px(150, 0), 0.2f);
    Entrance::slideIn(helpItem, helpItem->getPosition(), px(-150, 0), 0.2f);
    Entrance::slideIn(girlAnimation, girlAnimation->getPosition(), px(-100, 0), 0, 0.5f);
    Entrance::fadeIn(textBg, 0.3f);
    Entrance::fadeIn(wheelArea, 0.1f);
    wheelArea->setScale(1.05f);
    wheelArea->run(Sequence::create({Delay::create(0.1f), ScaleTo::create(0.16f, 1)}));
    return 0.5f;
}

float RouletteAlert::playExit(Animation) {
    fadeShadowOut(0.4f);
    Entrance::slideOut(titleBg, titleBg->getPosition(), px(0, 250), 0.1f, 0.2f);
    Entrance::slideOut(closeItem, closeItem->getPosition(), px(250, 0), 0.15f, 0.2f);
    Entrance::slideOut(helpItem, helpItem->getPosition(), px(-250, 0), 0.15f, 0.2f);
    Entrance::slideOut(girlAnimation, girlAnimation->getPosition(), px(-600, 0));
    Entrance::fadeOut(textBg, 0, 0.1f);
    Entrance::fadeOut(wheelArea);
    wheelArea->run(ScaleTo::create(0.16f, 1.05f));
    containerNode->run(FadeTo::create(0.4f, 0));
    return 0.4f;
}
