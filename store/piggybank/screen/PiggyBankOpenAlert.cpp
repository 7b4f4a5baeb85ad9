#include "store/piggybank/screen/PiggyBankOpenAlert.h"

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "store/iap/IAPTransaction.h"
#include "store/piggybank/PiggyPurchaseData.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr float kPrizeScale = 0.82f;

TimedAction* scaleTo(float seconds, float scale, EaseFunction ease = Easing::sineInOut) {
    return Ease::create(ScaleTo::create(seconds, scale), std::move(ease));
}

void popUp(Node* node, float delay) {
    node->stopActions();
    node->setVisible(true);
    node->setScale(0.3f);
    node->setOpacity(0);
    node->run(Sequence::create({Delay::create(delay),
                                Together::create({scaleTo(0.2f, 1.05f, Easing::sineOut), FadeTo::create(0.2f, 255)}),
                                scaleTo(0.23f, 0.95f), scaleTo(0.27f, 1)}));
}
}  // namespace

PiggyBankOpenAlert* PiggyBankOpenAlert::create(IAPTransaction* transaction) {
    return createAlert<PiggyBankOpenAlert>(transaction);
}

PiggyBankOpenAlert::PiggyBankOpenAlert(IAPTransaction* transaction)
    : BoughtAlertBase("", {"AlertLayer/Pig/PiggyBankCollectAlert", "AlertLayer/Other/EditProfileAlert"}),
      transaction(transaction) {
    fillsWindow = true;
    showJewelItem = true;
    showSound = kSoundPiggyShow;
    auto* purchase = transaction ? dynamic_cast<PiggyPurchaseData*>(transaction->getUserObject()) : nullptr;
    if (!purchase) return;
    stage = purchase->getPiggyStage();
    wasFull = purchase->isFull();
    jewels = purchase->getRewardJewels() * transaction->getQuantity();
    unlockedHead = purchase->getUnlockHeadType();
    unlockedFrame = purchase->getUnlockHeadFrameType();
    holdRewards(kRewardJewels, jewels);
}

PiggyBankOpenAlert::~PiggyBankOpenAlert() = default;

void PiggyBankOpenAlert::setOnCompleteAction(Action* action) { onCompleteAction = action; }

// Content

void PiggyBankOpenAlert::build() {
    const Vec2 centre = containerNode->getContentSize().getMiddle();
    const float scale = alertContainerScale();
    pig = addAnimation(UISpineFileID::PigPurchaseAni, "Jump", false, centre);
    pig->setSkin((wasFull ? "Full" : "Empty") + std::to_string(stage));

    title = AutoLocalizeSprite::createWithSpriteFrameName("PiggyBankCollectAlert/got.png");
    title->setPosition(centre + px(0, 580.5f) / scale);
    containerNode->addChild(title);
    addJewelRow();
    jewelRow->setPosition(centre + px(0, 370) / scale);

    if (tapLabel) tapLabel->removeFromParent();
    tapLabel = ScreenUtil::addText(this, "Common.TapToContinue", 70, TextLook{{255, 255, 255}, {158, 4, 4}, 4},
                                   {Director::getWindowSize().width / 2, px(88)});
    for (Node* later : std::initializer_list<Node*>{title, jewelRow, tapLabel}) later->setVisible(false);
}

void PiggyBankOpenAlert::addJewelRow() {
    auto* number = LMLabelSpriteFrame::create(std::to_string(jewels), "PiggyBankCollectAlert/Num/");
    jewelRow = AutoCenterNode::create(
        {SpriteUtil::createWithSpriteFrameName("PiggyBankCollectAlert/jewel.png"), number}, {px(40)});
    jewelRow->setAnchor({0.5f, 0.5f});
    jewelRow->setCascadesOpacity(true);
    containerNode->addChild(jewelRow);
}

// First page: the pig

float PiggyBankOpenAlert::playEntrance(Animation) {
    fadeShadowIn(0.5f);
    pig->play("Jump", false);
    pig->queue("Idle", true);
    return 1;
}

void PiggyBankOpenAlert::didShow() {
    BoughtAlertBase::didShow();
    breakPiggyBank();
}

void PiggyBankOpenAlert::breakPiggyBank() {
    SoundManager::playEffect(kSoundPiggyBreak);
    popUp(title, 1);
    popUp(jewelRow, 1.33f);
    callAfter(1.6f, [this] { showTapToContinue(); });
}

void PiggyBankOpenAlert::showTapToContinue() {
    isTapReady = true;
    tapLabel->setVisible(true);
    Entrance::fadeIn(tapLabel);
}

// Second page: what is new for the profile

void PiggyBankOpenAlert::showHeads() {
    for (Node* gone : std::initializer_list<Node*>{title, jewelRow, pig}) Entrance::fadeOut(gone, 0, 0.3f);
    const Vec2 centre = pig->getPosition();
    auto* headTitle = AutoLocalizeSprite::createWithSpriteFrameName("PiggyBankCollectAlert/newhead.png");
    headTitle->setPosition(centre + px(0, 468));
    containerNode->addChild(headTitle);
    popUp(headTitle, 0.8f);

    const Vec2 aside = unlockedHead != 0 && unlockedFrame != 0 ? px(278, 0) : Vec2();
    if (unlockedHead != 0) {
        head = addPrize("EditProfileAlert/Head/head_" + std::to_string(unlockedHead) + ".png", centre - aside);
    }
    if (unlockedFrame != 0) {
        frame = addPrize("EditProfileAlert/Frame/frame_" + std::to_string(unlockedFrame) + ".png", centre + aside);
    }
    callAfter(1, [this] {
        areHeadsShown = true;
        setMenuEnabled(true);
    });
}

Sprite* PiggyBankOpenAlert::addPrize(const std::string& name, const Vec2& place) {
    Sprite* prize = addPicture(name, place);
    UISpineAnimation* light = addAnimation(UISpineFileID::ProductItemLight, "Light1", true, {});
    const RefPtr<Node> kept(light);
    light->removeFromParent();
    light->setName("Light");
    light->setScale(1 / kPrizeScale);
    light->setPosition(prize->getContentSize().getMiddle());
    prize->addChild(light, -1);
    prize->setScale(0);
    prize->run(Sequence::create({Delay::create(0.8f), scaleTo(0.17f, kPrizeScale * 1.1f),
                                 scaleTo(0.13f, kPrizeScale * 0.95f), scaleTo(0.2f, kPrizeScale)}));
    return prize;
}

// Taps

void PiggyBankOpenAlert::closeAction(Ref*) {
    if (isShowing || isDismissing || !isTapReady) return;
    SoundManager::playButtonEffect();
    setMenuEnabled(false);
    setOrder(nullptr);                              // the player has seen it
    playCollectAni();
    if (!areHeadsShown && (unlockedHead != 0 || unlockedFrame != 0)) return showHeads();
    callAfter(areHeadsShown ? 0.1f : 1.8f, [this] { leaveWithSeller(); });
}

void PiggyBankOpenAlert::playCollectAni() {
    if (!areHeadsShown) return flyJewels(toLocal(containerNode->toWorld(pig->getPosition())));
    constexpr HeadType kFirstHead = 7;
    fly(head, static_cast<RewardType>(kRewardHead7 + unlockedHead - kFirstHead));
    fly(frame, kRewardHeadFrame102);
}

// Lets the icon fly to the profile, on screens that show it.
void PiggyBankOpenAlert::fly(Node* icon, RewardType type) {
    auto* screen = dynamic_cast<BonusCollectAniDelegate*>(getParent());
    if (!icon || !screen) return;
    if (Node* light = icon->getChildByName("Light")) light->setVisible(false);
    screen->playCollectAni(icon, Reward::create(type, 1));
}

float PiggyBankOpenAlert::playExit(Animation) {
    Entrance::fadeOut(tapLabel, 0, 0.3f);
    return BoughtAlertBase::playExit(Animation::Pop);
}

// The screen runs the action, since this dialog has left it.
void PiggyBankOpenAlert::didDismiss() {
    const RefPtr<Node> screen(getParent());
    const RefPtr<Action> action = std::exchange(onCompleteAction, nullptr);
    BoughtAlertBase::didDismiss();
    if (action && screen) screen->run(action);
}
