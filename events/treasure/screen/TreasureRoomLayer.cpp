#include "events/treasure/screen/TreasureRoomLayer.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/RewardBubble.h"
#include "ui/widgets/RoundEndProgress.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

static TreasureChallenge* getTreasure() { return DataManager::currentUser()->getTreasureChallenge(); }

TreasureRoomLayer* TreasureRoomLayer::create() { return createRef<TreasureRoomLayer>(); }

TreasureRoomLayer::TreasureRoomLayer() = default;

TreasureRoomLayer::~TreasureRoomLayer() = default;

// Content

bool TreasureRoomLayer::init() {
    if (!Layer::init()) return false;
    const Size window = Director::getWindowSize();
    const Vec2 centre = window.getMiddle();
    boxPlace = centre + px(0, 40);
    container = Node::create();
    container->setContentSize(window);
    container->setAnchor({0.5f, 0.5f});
    container->setPosition(centre);
    container->setScale(DeviceUtil::getBuildRoomLayerScale());
    addChild(container);
    boxMenu = Menu::create();
    container->addChild(boxMenu, 2);

    UISpineAnimation* room = ScreenUtil::createAnimation(UISpineFileID::OpenDoorAni, "In", true);
    room->setPosition(centre);
    container->addChild(room, 0);
    initBox();
    backLight = addLight("Back", 1);
    frontLight = addLight("Front", 3);
    createProgress();
    return true;
}

UISpineAnimation* TreasureRoomLayer::addLight(const char* clip, int z) {
    UISpineAnimation* light = ScreenUtil::createAnimation(UISpineFileID::MagicHatLightAni, clip, true);
    light->setPosition(boxPlace - px(0, 40));
    container->addChild(light, z);
    return light;
}

void TreasureRoomLayer::createProgress() {
    progressPanel = ScreenUtil::addPicture(container, "TreasureChallengeLayer/box_progress_bg.png", boxPlace - px(0, 250), 11);
    progressPanel->setCascadesOpacity(true);
    progressPanel->setOpacity(0);
    const Vec2 place = px(344, 0) + Vec2(0, progressPanel->getContentSize().height / 2 - px(4));
    progressBar = RoundEndProgress::create("TreasureChallengeLayer/box_progress.png", {px(34, 78), pxSize(432, 0)});
    if (progressBar) {
        progressBar->setCascadesOpacity(true);
        progressBar->setAnchor({0.5f, 0.5f});
        progressBar->setPosition(place);
        progressPanel->addChild(progressBar);
        barWidth = progressBar->getContentProgress()->getContentSize().width;
    }
    progressLabel = ScreenUtil::createNumber("", 60, TextLook{{255, 255, 255}, {70, 144, 16}, 4});
    progressLabel->setPosition(place);
    progressPanel->addChild(progressLabel);
    updateBoxProgress(false);
}

UISpineAnimation* TreasureRoomLayer::createBox() {
    UISpineAnimation* box = ScreenUtil::createAnimation(UISpineFileID::TreasureChallengeBoxAni, "IdleClosed", true);
    box->setSkin(std::to_string(getTreasure()->getBoxData()->getSkinID()));
    return box;
}

void TreasureRoomLayer::initBox() {
    if (boxButton) boxButton->removeFromParent();
    boxButton = nullptr;
    if (!getTreasure()->getBoxData()) return;
    const Size size = pxSize(550, 390);
    Node* look = Node::create();
    look->setContentSize(size);
    look->setCascadesOpacity(true);
    UISpineAnimation* box = createBox();
    box->setPosition(size.getMiddle() - px(0, 40));
    look->addChild(box);
    boxButton = ScaleMenuItem::create(look, nullptr, [this](Ref*) { boxAction(); });
    boxButton->setCascadesOpacity(true);
    boxButton->setPosition(boxPlace);
    boxMenu->addChild(boxButton);
    playBoxIdleFloatAni();
}

void TreasureRoomLayer::hideBox() {
    hideBoxInfo();
    if (boxButton) boxButton->removeFromParent();
    boxButton = nullptr;
    isRepairing = false;                                    // the old animation went with the old box
}

void TreasureRoomLayer::setBoxMenuEnabled(bool on) { boxMenu->setEnabled(on); }

Vec2 TreasureRoomLayer::getBoxWorldPosition() const {
    return boxButton ? boxMenu->toWorld(boxButton->getPosition()) : container->toWorld(boxPlace);
}

// What the box pays

std::string TreasureRoomLayer::getRewardIconFrameName(RewardType type) {
    if (type == kRewardMedal) return "TreasureChallengeLayer/medal.png";
    return "DailyBonusAlert/item_" + std::to_string(Reward(type, 0).getDisplayRewardID()) + ".png";
}

void TreasureRoomLayer::boxAction() {
    SoundManager::playEffect(kSoundButton);
    if (tip) hideBoxInfo();
    else showBoxInfo();
}

void TreasureRoomLayer::showBoxInfo() {
    TCBoxData* box = getTreasure()->getBoxData();
    if (tip || !box || !boxButton) return;
    progressPanel->stopActions();
    progressPanel->run(FadeTo::create(0.2f, 255));
    Vector<Reward*> rewards;
    if (box->getRewardMedal() > 0) rewards.add(Reward::create(kRewardMedal, box->getRewardMedal()));
    for (Reward* reward : box->getRewards()) rewards.add(reward);
    const bool isLarge = rewards.size() > 3;
    tip = RewardBubble::create({.bubble = isLarge ? "TreasureChallengeLayer/tip_bg_big.png" : "TreasureChallengeLayer/tip_bg.png",
                                .icon = [](const Reward* reward) { return getRewardIconFrameName(reward->getID()); },
                                .unlimited = "TreasureChallengeLayer/unlimited.png",
                                .step = isLarge ? 205.0f : 213.0f, .unlimitedX = 58, .unlimitedY = -30},
                               rewards);
    tip->setAnchor({0.5f, 0});
    tip->setPosition(boxButton->getPosition() + px(0, 200));
    container->addChild(tip, 20);
    tip->popIn();
}

void TreasureRoomLayer::hideBoxInfo() {
    if (const RefPtr<RewardBubble> old = std::exchange(tip, nullptr)) {
        old->popOut();
        progressPanel->stopActions();
        progressPanel->run(FadeTo::create(0.2f, 0));
    }
}

// Keys

void TreasureRoomLayer::updateBoxProgress(bool animated) {
    TCBoxData* box = getTreasure()->getBoxData();
    if (!progressBar) return;
    progressLabel->setString(std::to_string(getTreasure()->getKeyNumDisplay()) + "/" + std::to_string(box ? box->getKeyNum() : 0));
    Node* bar = progressBar->getContentProgress();
    const Size size{barWidth * std::min(getTreasure()->getBoxDisplayPercent() / 100, 1.0f), bar->getContentSize().height};
    bar->stopActions();
    if (animated) bar->run(ResizeTo::create(0.5f, size));
    else bar->setContentSize(size);
}

void TreasureRoomLayer::runUpdateProgressOnKeyCollected() {
    getTreasure()->synBoxPercent();
    progressPanel->stopActions();
    progressPanel->run(Sequence::create({FadeTo::create(0.2f, 255), Delay::create(0.5f), FadeTo::create(0.2f, 0)}));
    updateBoxProgress(true);
    run(Sequence::create({Delay::create(0.5f), Call::create([this] {
                              const auto callback = keyCollectedCallback;
                              if (callback) callback();
                          })}));
}

// The box moves

static TimedAction* moveSoftly(float seconds, const Vec2& place) {
    return Ease::create(MoveTo::create(seconds, place), Easing::sineInOut);
}

void TreasureRoomLayer::playBoxIdleFloatAni() {
    boxButton->run(Forever::create(Sequence::create({moveSoftly(1.5f, boxPlace - px(0, 15)), moveSoftly(1.5f, boxPlace)})));
}

void TreasureRoomLayer::playBoxHitAni() {
    UISpineAnimation* light = ScreenUtil::createAnimation(UISpineFileID::MagicStickFlyAni, "Light", false);
    light->setPosition(toLocal(container->toWorld(boxPlace)));
    addChild(light, 10);
    light->run(Sequence::create({Delay::create(light->play("Light", false)), RemoveSelf::create()}));
    if (!boxButton || boxButton->findAction(kBoxHitActionTag)) return;
    const auto scale = [](float seconds, float factor) { return Ease::create(ScaleTo::create(seconds, factor), Easing::sineInOut); };
    boxButton->setScale(1);
    boxButton->run(Sequence::create({scale(0.067f, 0.9f), scale(0.1f, 1.05f), scale(0.133f, 1)}))->setTag(kBoxHitActionTag);
}

void TreasureRoomLayer::playBoxRepairAni(const std::function<void()>& callback, bool rebuild) {
    if (isRepairing) return;
    if (rebuild) initBox();
    if (!boxButton) {                                       // there is no next box
        if (callback) callback();
        return;
    }
    isRepairing = true;
    boxButton->stopActions();
    boxButton->setEnabled(false);
    boxButton->setPosition(boxPlace - px(0, 262));
    boxButton->setOpacity(0);
    boxButton->setScale(0.2f);
    boxButton->run(FadeTo::create(0.167f, 255));
    boxButton->run(Sequence::create({Ease::create(ScaleTo::create(0.167f, 0.5f), Easing::sineIn),
                                     Ease::create(ScaleTo::create(0.566f, 1), Easing::sineOut)}));
    boxButton->run(Sequence::create(
        {Ease::create(MoveTo::create(0.4f, boxPlace + px(0, 66)), Easing::sineOut), moveSoftly(0.333f, boxPlace - px(0, 20)),
         moveSoftly(0.334f, boxPlace), Call::create([this] { didPlayRepairBoxAnim(); }), Delay::create(0.01f), Call::create(callback)}));
    for (Node* light : {backLight, frontLight}) {
        if (!light) continue;
        light->setOpacity(0);
        light->run(Sequence::create({Delay::create(0.2f), FadeTo::create(0.2f, 255)}));
    }
}

void TreasureRoomLayer::didPlayRepairBoxAnim() {
    isRepairing = false;
    boxButton->setEnabled(true);
    playBoxIdleFloatAni();
}
