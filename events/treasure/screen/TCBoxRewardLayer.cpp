#include "events/treasure/screen/TCBoxRewardLayer.h"

#include <utility>

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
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
#include "ui/widgets/RewardFan.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

TCBoxRewardLayer* TCBoxRewardLayer::create(TCBoxData* box) { return createRef<TCBoxRewardLayer>(box); }

TCBoxRewardLayer::TCBoxRewardLayer() = default;

TCBoxRewardLayer::~TCBoxRewardLayer() = default;

bool TCBoxRewardLayer::init(TCBoxData* opened) {
    if (!opened || !LMLayerBase::init()) return false;
    box = opened;
    setCascadesOpacity(true);
    for (Reward* reward : box->getRewards()) rewards.add(Reward::create(reward->getID(), reward->getNum()));
    if (box->getRewardMedal() > 0) rewards.add(Reward::create(kRewardMedal, box->getRewardMedal()));
    const int skin = box->getSkinID();
    grant();
    show(skin);
    setTouchEnabled(true);
    enableKeyboard();
    return true;
}

// Saved together, since the next box is in another file than the player's jewels.
void TCBoxRewardLayer::grant() {
    DataManager::saveTogether([this] {
        DataManager::currentUser()->addRewards(rewards, 1, true);
        DataManager::currentUser()->getTreasureChallenge()->enterNextBox();
    });
}

void TCBoxRewardLayer::show(int skin) {
    const Size window = Director::getWindowSize();
    const Vec2 place(window.width * 0.5f, window.height * 0.4f);
    addChild(ColorLayer::create({0, 0, 0, 204}));
    ScreenUtil::addText(this, "Common.TapToContinue", 70, TextLook{{255, 255, 255}, {158, 4, 4}, 4}, {window.width / 2, px(120)})
        ->setZOrder(10);
    chest = ScreenUtil::createAnimation(UISpineFileID::TreasureChallengeBoxAni, "Open", false);
    chest->setSkin(std::to_string(skin));
    chest->queue("Idle", true);
    chest->setPosition(place);
    chest->setScale(DeviceUtil::getBuildRoomLayerScale());
    addChild(chest);

    constexpr float kOpens = 2.25f;
    run(Sequence::create({Delay::create(kOpens), Call::create([] { SoundManager::playEffect(kSoundOpen); }), Delay::create(0.35f),
                          Call::create([this] { isBusy = false; })}));
    for (int i = 0; i < rewards.size(); ++i) {
        icons[rewards.at(i)] = RewardFan::add(this, rewards.at(i), i, rewards.size(), place, kOpens);
    }
}

void TCBoxRewardLayer::moveBoxFrom(const Vec2& worldPosition) {
    const Vec2 place = chest->getPosition();
    chest->setPosition(toLocal(worldPosition));
    chest->run(Ease::create(MoveTo::create(0.3f, place), Easing::sineInOut));
}

void TCBoxRewardLayer::dismiss() {
    if (isBusy) return;
    isBusy = true;
    liveUntilFrameEnd();
    if (const auto collect = std::exchange(collectCallback, nullptr)) collect();
    chest->play("Disappear", false);
    run(Sequence::create({FadeTo::create(0.3f, 0), RemoveSelf::create()}));
}

bool TCBoxRewardLayer::onTouchBegan(Touch*, Event*) {
    dismiss();
    return true;
}

bool TCBoxRewardLayer::onKeyBackAction() {
    dismiss();
    return true;
}
