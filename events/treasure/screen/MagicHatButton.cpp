#include "events/treasure/screen/MagicHatButton.h"

#include <algorithm>

#include "app/mainscreen/MainItemTime.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/ProgressTimer.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMNumber.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

enum { kHitTag = 1001 };

static TreasureChallenge* getTreasure() { return DataManager::currentUser()->getTreasureChallenge(); }

MagicHatButton* MagicHatButton::create(const Callback& callback) { return createRef<MagicHatButton>(callback); }

bool MagicHatButton::init(const Callback& callback) {
    Sprite* ring = SpriteUtil::createWithSpriteFrameName("TreasureChallengeLayer/rank_progress_bg.png");
    if (!ReddotMenuItem::init(ring, nullptr, ReddotType::Animated, callback, false)) return false;
    const Vec2 centre = getContentSize().getMiddle();
    gauge = ProgressTimer::create(SpriteUtil::create("TreasureChallenge/rank_progress.webp"), ProgressTimer::Kind::Radial);
    gauge->setPercentage(getDisplayPercent(getTreasure()->getCupItemDisplayPercent()));
    gauge->setRotation(180);                                // the ring begins at the bottom
    gauge->setPosition(centre - px(0, 4));
    addChild(gauge);

    hat = ScreenUtil::createAnimation(UISpineFileID::MagicHatLevelUpAni, "", true);
    hat->setScale(0.29f);
    hat->setPosition(centre + px(0, 10));
    addChild(hat);
    updateHatSprite();

    Sprite* plate = ScreenUtil::addPicture(this, "TreasureChallengeLayer/rank_progress_front.png", centre - px(0, 74));
    countdown = MainItemTime::createNoBG(getTreasure()->getEndDate());
    countdown->setScale(0.8f);
    countdown->setPosition(plate->getContentSize().getMiddle());
    plate->addChild(countdown);
    startUpdateTime();
    ScreenUtil::listen(countdown, kFirebaseConfigCallbackEventDidUpdate, [this](LMEvent*) {  // the end may move
        if (getTreasure()->isOpen()) countdown->setEndDateAndUpdate(getTreasure()->getEndDate());
    });
    setReddotPos(px(173, 168));
    updateReminder();
    return true;
}

void MagicHatButton::onEnter() {
    ReddotMenuItem::onEnter();
    LMEventCenter::sharedInstance()->addListener(kEventProgressUpdated, this, [this](LMEvent* event) { progressUpdated(event); });
}

void MagicHatButton::onExit() {
    ReddotMenuItem::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}

void MagicHatButton::languageChanged(LMEvent* event) { countdown->languageChanged(event); }

void MagicHatButton::updateTime(float dt) { countdown->updateTime(dt); }

void MagicHatButton::startUpdateTime() { countdown->startUpdateTime(); }

void MagicHatButton::stopUpdateTime() { countdown->stopUpdateTime(); }

void MagicHatButton::notifyProgressUpdated() { LMEventCenter::sharedInstance()->postEvent(kEventProgressUpdated, nullptr); }

void MagicHatButton::progressUpdated(LMEvent*) {
    updateProgress(false);
    updateHatSprite();
}

void MagicHatButton::updateHatSprite() {
    if (const TCCupCfg* cup = getTreasure()->getCurrentCupCfgDisplay()) hat->play("Wait" + std::to_string(cup->getLevel()), true);
}

float MagicHatButton::getDisplayPercent(float percent) { return std::clamp(percent * 0.736f + 12.6f, 12.6f, 86.2f); }

// The badge shows that the hat can grow, or that the prize of the last hat waits.
void MagicHatButton::updateReminder() {
    const float percent = getTreasure()->getCupItemDisplayPercent();
    const bool isFull = percent > 100 || LMNumber::isFloatEqual(percent, 100);
    setReddotVisiable(isFull && !getTreasure()->isClaimedCupReward(), "t");
}

void MagicHatButton::updateProgress(bool animated) {
    getTreasure()->sysCupItemDisplayNum();
    gauge->stopActions();                                   // it may still be on its way to an older count
    const float from = gauge->getPercentage(), to = getDisplayPercent(getTreasure()->getCupItemDisplayPercent());
    if (!animated || LMNumber::isFloatEqual(from, to)) {
        gauge->setPercentage(to);
        return updateReminder();
    }
    gauge->run(Sequence::create({ValueTo::create(0.5f, from, to, [this](float percent) { gauge->setPercentage(percent); }),
                                 Call::create([this] { updateReminder(); })}));
}

void MagicHatButton::playHatHitAnim() {
    if (findAction(kHitTag)) return;
    const float size = getScale();
    const auto scale = [](float seconds, float factor) { return Ease::create(ScaleTo::create(seconds, factor), Easing::sineInOut); };
    run(Sequence::create({scale(0.067f, 0.9f * size), scale(0.1f, 1.05f * size), scale(0.133f, size)}))->setTag(kHitTag);
    UISpineAnimation* light = ScreenUtil::createAnimation(UISpineFileID::MedalFlyAni, "Light", false);
    light->setPosition(hat->getPosition());
    light->run(Sequence::create({Delay::create(light->play("Light", false)), RemoveSelf::create()}));
    addChild(light);
    updateProgress(true);
}

Vec2 MagicHatButton::getWorldHatIconPosition() const { return NodeUtil::getWorldMiddle(this); }
