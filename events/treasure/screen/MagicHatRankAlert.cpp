#include "events/treasure/screen/MagicHatRankAlert.h"

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Menu.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "events/treasure/screen/HatProgressItem.h"
#include "events/treasure/screen/HatSpriteItem.h"
#include "events/treasure/screen/MagicHatButton.h"
#include "events/treasure/screen/RankDetailAlert.h"
#include "events/treasure/screen/TreasureChallengeHelpLayer.h"
#include "framework/resolution/Px.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static TreasureChallenge* getTreasure() { return DataManager::currentUser()->getTreasureChallenge(); }

// Whether the hat can't grow any more: it is the last one, or the time is over and all medals are shown.
static bool isFinal() {
    return getTreasure()->isMaxCupLevelDisplay() || (getTreasure()->isExpired() && getTreasure()->isDisplaySyned());
}

MagicHatRankAlert::MagicHatRankAlert()
    : AlertBase("AlertBG/MagicHatRankAlertBG.webp", {"AlertLayer/TreasureChallenge/MagicHatRankAlert"}) {}

// Content

void MagicHatRankAlert::build() {
    const Size size = containerNode->getContentSize();
    const float x = middle();
    const TextSizes sizes(106, {{German, 104}, {French, 100}, {{Italian, Vietnamese}, 95}, {Spanish, 90}});
    const float height = TextSizes(1196, {{{SimpleChinese, TraditionalChinese, Vietnamese}, 1190}}).get();
    const float shadow = TextSizes(8, {{Thai, 4}}).get();
    addTitle("TreasureChallengeText.Magic", sizes, {x, height - shadow}, TextLook{{217, 77, 0}, {}, 0, {107, 8, 79, 181}, 8});
    addTitle("TreasureChallengeText.Magic", sizes, {x, height}, TextLook{{253, 218, 25}});
    addCloseButton(px(1820, 1178), "MagicHatRankAlert/btn_close.png");
    addButton("MagicHatRankAlert/btn_help.png", nullptr, {size.width - px(1820), px(1178)}, [this](Ref*) { helpAction(); });
    addPicture("MagicHatRankAlert/clock.png", {x - px(135), px(1050)});
    const auto style = [](Label* label) { label->setTextColor({250, 250, 252, 255}); };
    if (auto* countdown = TreasureCountdown::create(getTreasure()->getEndDate(), px(50), px(230), style)) {
        countdown->setAnchor({0.5f, 0.5f});
        countdown->setPosition({x + px(24), px(1050)});
        countdown->startUpdateTime();
        containerNode->addChild(countdown);
    }
    addPicture("MagicHatRankAlert/circle.png", {x, px(350)});
    hatItem = HatSpriteItem::create(size);
    hatItem->detailCallback = [this] { showRankDetail(); };
    hatItem->setPosition({x, size.height / 2});
    containerNode->addChild(hatItem);

    if (getTreasure()->isClaimedCupReward()) return showClaimed();
    if (isFinal()) return showClaimButton();
    progressItem = HatProgressItem::create();
    progressItem->setPosition({x, px(185)});
    containerNode->addChild(progressItem, 11);
}

void MagicHatRankAlert::helpAction() {
    if (isShowing || isDismissing || isCollecting) return;
    SoundManager::playEffect(kSoundButton);
    if (!helpLayer) {
        helpLayer = TreasureChallengeHelpLayer::create();
        addChild(helpLayer, 100);
    }
    helpLayer->show();
}

void MagicHatRankAlert::showRankDetail() {
    if (!isCollecting) RankDetailAlert::create()->showInNode(getParent());
}

// New medals

void MagicHatRankAlert::didShow() {
    AlertBase::didShow();
    isCheckingStatus = true;
    checkStatus();
}

void MagicHatRankAlert::checkStatus() {
    const bool isClaimed = getTreasure()->isClaimedCupReward();
    if (!isClaimed && !isFinal()) {
        if (getTreasure()->isDisplaySyned()) {
            startCountUpdate();
            isCheckingStatus = false;
            return;
        }
        stopCountUpdate();
        if (progressItem) progressItem->doUpdateProgress([this] { didSynProgress(); });
        else didSynProgress();
        return;
    }
    stopCountUpdate();
    isCheckingStatus = false;
    if (isClaimed) {
        if (progressItem) progressItem->setVisible(false);
        showClaimed();
    } else if (progressItem) {
        progressItem->dismiss([this] { showClaimButton(); });
    } else {
        showClaimButton();
    }
}

void MagicHatRankAlert::startCountUpdate() {
    if (!isScheduled("checkStatus")) schedule("checkStatus", 1, [this](float) { checkStatus(); });
}

void MagicHatRankAlert::stopCountUpdate() { unschedule("checkStatus"); }

// The bar now shows all medals. If they suffice for the next hat, the hat grows, and the bar starts again with the
// medals that are left.
void MagicHatRankAlert::didSynProgress() {
    const TCCupCfg* before = getTreasure()->getCurrentCupCfgDisplay();
    getTreasure()->synCupLevel();
    MagicHatButton::notifyProgressUpdated();
    const TCCupCfg* now = getTreasure()->getCurrentCupCfg();
    const auto complete = [this] {
        startCountUpdate();
        isCheckingStatus = false;
    };
    if (!before || !now || before->getLevel() == now->getLevel()) return complete();
    if (progressItem) progressItem->playProgressCompleteAnim();
    hatItem->playHatUpgradeAnim();
    if (progressItem && getTreasure()->getNextCupCfgDisplay()) progressItem->doUpdateProgress(complete);
    else complete();
}

// Closing

void MagicHatRankAlert::closeAction(Ref*) {
    if (isShowing || isDismissing || isCollecting || isCheckingStatus) return;
    SoundManager::playButtonEffect();
    TreasureChallenge* treasure = getTreasure();
    const bool isDue = treasure->isOpen() && !treasure->isClaimedCupReward() && treasure->isDisplaySyned() && treasure->isExpired();
    if (isDue) playHatFlyAnim();
    else closeSilently();
}

void MagicHatRankAlert::dismiss(Animation to) {
    if (progressItem) progressItem->hideHatJewel();
    AlertBase::dismiss(to);
}

void MagicHatRankAlert::didDismiss() {
    isDismissed = true;
    if (isCollectFinished) AlertBase::didDismiss();
}

bool MagicHatRankAlert::onKeyBackAction() {
    if (helpLayer && helpLayer->isVisible()) {
        helpLayer->dismiss();
        return true;
    }
    return AlertBase::onKeyBackAction();
}

void MagicHatRankAlert::onTouchEnded(Touch* touch, Event* event) {
    if (progressItem) progressItem->hideHatJewel();
    AlertBase::onTouchEnded(touch, event);
}

// The prize

void MagicHatRankAlert::initClaimButton() {
    if (claimButton) return;
    const auto createPlate = [](const char* frame, TextEffect effect) {
        return ScreenUtil::createPictureWith(frame, ScreenUtil::createText("Common.Button.Claim", {82}, effect));
    };
    claimButton = ScaleMenuItem::create(createPlate("MagicHatRankAlert/btn_green.png", TextEffect::GreenButton), nullptr,
                                        createPlate("MagicHatRankAlert/btn_dark.png", TextEffect::GreyButton),
                                        [this](Ref*) { claimAction(); });
    claimButton->setPosition({middle(), px(154)});
    menu->addChild(claimButton);
}

void MagicHatRankAlert::showClaimButton() {
    if (isClaimButtonShown) return;
    isClaimButtonShown = true;
    initClaimButton();
    claimButton->setScale(0);
    claimButton->run(Ease::create(ScaleTo::create(0.3f, 1), Easing::backOut));
}

void MagicHatRankAlert::showClaimed() {
    initClaimButton();
    claimButton->stopActions();
    claimButton->setScale(1);
    claimButton->setEnabled(false);
}

void MagicHatRankAlert::claimAction() {
    SoundManager::playEffect(kSoundButton);
    playHatFlyAnim();
}

void MagicHatRankAlert::playHatFlyAnim() {
    if (isCollecting) return;
    isCollecting = true;
    isCollectFinished = false;
    const float scale = alertContainerScale();
    Node* hat = hatItem->getHatItem();
    UISpineAnimation* flying = ScreenUtil::createAnimation(UISpineFileID::MagicHatLevelFinishAni, "Fly", false);
    if (const TCCupCfg* cup = getTreasure()->getCurrentCupCfg()) flying->setSkin(std::to_string(cup->getLevel()));
    flying->setPosition(toLocal(NodeUtil::getWorldMiddle(hat)));
    flying->setScale(scale);
    addChild(flying, 2);
    hat->setVisible(false);
    containerNode->run(Sequence::create({Delay::create(0.16f), Together::create({ScaleTo::create(0.34f, 0.7f * scale), FadeTo::create(0.34f, 0)})}));
    callAfter(1.2f, [this] { playHatOpenAnim(); });
}

// The prize is paid before it shows. If the process ends here, the player has all of it or can still collect it.
void MagicHatRankAlert::playHatOpenAnim() {
    SoundManager::playEffect(kSoundOpen);
    const TCCupCfg* cup = getTreasure()->getCurrentCupCfg();
    const int jewels = cup ? cup->getRewardJewels() : 0;
    const RefPtr<Reward> reward(Reward::create(kRewardJewels, jewels));
    DataManager::saveTogether([&] {
        if (jewels > 0) DataManager::currentUser()->addReward(reward, 1, true);
        getTreasure()->didClaimCup();
    });
    MagicHatButton::notifyProgressUpdated();
    if (jewels > 0) {
        TAManager::diamondChanged(TAEventDiamonds::create(kTABonusCupRanking, jewels));
        const Vec2 place = Director::getWindowSize().getMiddle() - px(0, 60);
        Sprite* icon = ScreenUtil::addPicture(this, "BuildMainLayer/Bonus/2.png", place, 2);
        icon->setScale(DeviceUtil::getMainButtonScaleForPad());
        if (auto* screen = dynamic_cast<BonusCollectAniDelegate*>(getParent())) screen->playCollectAni(icon, reward);
        playJewelRewardNumAni(jewels);
    }
    run(Sequence::create({Delay::create(1.6f), Call::create([this] { dismiss(); }), Delay::create(0.8f), Call::create([this] { finishCollect(); })}));
}

void MagicHatRankAlert::playJewelRewardNumAni(int jewels) {
    auto* number = ScreenUtil::createNumber("+" + std::to_string(jewels), 105 * alertContainerScale(), TextLook{{255, 255, 73}, {205, 98, 19}, 5});
    number->setPosition(Director::getWindowSize().getMiddle() + px(0, 20));
    number->setOpacity(0);
    number->setScale(0);
    addChild(number, 3);
    number->run(Sequence::create({Together::create({ScaleTo::create(0.3f, 1), FadeTo::create(0.3f, 180)}), FadeTo::create(0.15f, 255),
                                  Delay::create(0.55f), FadeTo::create(0.3f, 0), RemoveSelf::create()}));
    number->run(Sequence::create({Delay::create(0.3f), MoveBy::create(1, px(0, 200))}));
}

void MagicHatRankAlert::finishCollect() {
    isCollectFinished = true;
    if (isDismissed) AlertBase::didDismiss();
}
