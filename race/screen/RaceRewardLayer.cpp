#include "race/screen/RaceRewardLayer.h"

#include <utility>

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "services/analytics/TAEventRace.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/RewardFan.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

static Vec2 getChestPoint() {
    const Size window = Director::getWindowSize();
    return {window.width * 0.5f, window.height * 0.32f};
}

RaceRewardLayer::RaceRewardLayer() = default;

RaceRewardLayer::~RaceRewardLayer() = default;

RaceRewardLayer* RaceRewardLayer::create(RaceRound* round) { return createRef<RaceRewardLayer>(round); }

bool RaceRewardLayer::init(RaceRound* round) {
    if (!LMLayerBase::init() || !round || !round->getRacePlayerYou()) return false;
    setCascadesOpacity(true);
    const int ranking = round->getRacePlayerYou()->getRanking();
    rewards = round->getRewards(ranking);

    const Size window = Director::getWindowSize();
    addChild(ColorLayer::create({0, 0, 0, 204}));
    const TextLook look{{255, 255, 255}, {158, 4, 4}, 4};
    tapLabel = ScreenUtil::createText("Common.TapToGetRewards", 70, look);
    tapLabel->setPosition({window.width / 2, px(220)});
    tapLabel->setOpacity(0);
    addChild(tapLabel, 10);
    createChest(ranking);
    callAfter(1.5f, [this] { busy = false; });

    setTouchEnabled(true);
    grant(round);
    enableKeyboard();
    return true;
}

// Saves the rewards and the claimed round together: a process killed between two saves would lose or double the prize.
void RaceRewardLayer::grant(RaceRound* round) {
    UserData* user = DataManager::currentUser();
    for (Reward* reward : rewards) user->addReward(reward, 1, true);
    round->rewardClaimed();
    DataManager::saveTogether();

    const auto event = RefPtr<TAEventRace>::adopt(new TAEventRace);
    event->setRaceType(round->getType());
    event->setRoundID(round->getRoundID());
    event->setRanking(round->getRacePlayerYou()->getRanking());
    event->setRaceStatus(kTARaceRewardClaimed);
    TAManager::raceEnd(event);
}

void RaceRewardLayer::createChest(int ranking) {
    chest = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::RaceRewardAni);
    if (!chest) return;
    chest->setSkin(ranking == 1 ? "Au" : ranking == 2 ? "Ag" : "Cu");
    chest->setPosition(getChestPoint());
    chest->setScale(DeviceUtil::getMainButtonScaleForPad());
    chest->setCompleteListener([this](const std::string&) {
        chest->play("Wait", true);
        chest->setCompleteListener(nullptr);
        Entrance::fadeIn(tapLabel, 0, 0.1f);
    });
    chest->play("Show", false);
    addChild(chest);
}

// Opening

void RaceRewardLayer::openBox() {
    if (busy || opened) return;
    busy = opened = true;
    callAfter(0.2f, [] { SoundManager::playEffect(kSoundOpen); });
    for (int i = 0; i < rewards.size(); ++i) {
        icons[rewards.at(i)] = RewardFan::add(this, rewards.at(i), i, rewards.size(), getChestPoint(), 0.2f);
    }

    const auto end = [this] {
        if (!leaving) busy = false;
    };
    if (chest && chest->play("Open", false) >= 0) {
        chest->setCompleteListener([this, end](const std::string&) {
            chest->setCompleteListener(nullptr);
            chest->play("WaitOpen", true);
            end();
        });
    } else {
        callAfter(0.75f + 0.05f * static_cast<float>(rewards.size()), end);
    }
}

// Leaving

void RaceRewardLayer::dismiss() {
    if (busy) return;
    busy = leaving = true;
    if (auto* screen = dynamic_cast<BonusCollectAniDelegate*>(getParent())) {
        for (Reward* reward : rewards) screen->playCollectAni(icons[reward], reward);
    }
    if (chest) {
        chest->setCompleteListener(nullptr);
        chest->play("Disappear", false);
    }
    run(Sequence::create({FadeTo::create(0.5f, 0), Call::create([this] {
                              if (const auto claimed = std::exchange(claimedCallback, nullptr)) claimed();
                          }),
                          RemoveSelf::create()}));
}

void RaceRewardLayer::openBoxOrDismiss() {
    if (opened) dismiss();
    else openBox();
}

bool RaceRewardLayer::onTouchBegan(Touch*, Event*) {
    openBoxOrDismiss();
    return true;
}

bool RaceRewardLayer::onKeyBackAction() {
    openBoxOrDismiss();
    return true;
}
