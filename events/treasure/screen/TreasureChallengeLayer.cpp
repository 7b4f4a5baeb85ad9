#include "events/treasure/screen/TreasureChallengeLayer.h"

#include <algorithm>
#include <utility>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainScene.h"
#include "app/mainscreen/MainTaskController.h"
#include "app/tasks/MainTaskTreasureChallenge.h"
#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/MagicHatButton.h"
#include "events/treasure/screen/MagicHatRankAlert.h"
#include "events/treasure/screen/TCBoxRewardLayer.h"
#include "events/treasure/screen/TreasureChallengeAlert.h"
#include "events/treasure/screen/TreasureDoorLayer.h"
#include "events/treasure/screen/TreasureRoomLayer.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/LevelData.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/topbar/TopInfoNode.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static TreasureChallenge* getTreasure() { return DataManager::currentUser()->getTreasureChallenge(); }

TreasureChallengeLayer* TreasureChallengeLayer::create(MainSource source, bool withDoor) {
    return createRef<TreasureChallengeLayer>(source, withDoor);
}

TreasureChallengeLayer::TreasureChallengeLayer() = default;

TreasureChallengeLayer::~TreasureChallengeLayer() { TreasureChallengeLayer::unloadResources(); }

void TreasureChallengeLayer::loadResources() {
    for (const char* sheet : {"AlertBase/AlertBase", "MainMenuLayer/TopInfoNode", "TreasureChallenge/TreasureChallengeLayer",
                              "Build/BuildMainLayer", "AlertLayer/DailyBonus/DailyBonusAlert"}) {
        sheets.load(sheet);
    }
    SoundManager::preloadEffects();
}

void TreasureChallengeLayer::unloadResources() {
    using enum UISpineFileID;
    TextureCache::remove("TreasureChallenge/rank_progress.webp");
    for (const UISpineFileID file : {OpenDoorAni, TreasureChallengeBoxAni, MagicHatLightAni, MagicHatLevelUpAni,
                                     MagicHatLevelFinishAni, MedalFlyAni, MagicStickFlyAni}) {
        UISpineLoader::sharedInstance()->unload(file);
    }
}

// Content and entering

bool TreasureChallengeLayer::init(MainSource source, bool withDoor) {
    if (!MainLayerBase::init(source)) return false;
    room = TreasureRoomLayer::create();
    room->keyCollectedCallback = [this] {
        if (MainTaskTreasureChallenge* task = getTask()) task->onTreasureChallengeLayerDidCollectKey();
    };
    room->setBoxMenuEnabled(false);                         // the box takes no taps while `tasks` opens dialogs
    addChild(room, 0);
    tasks->allDoneCallback = [this] {
        queueRunning = false;
        room->setBoxMenuEnabled(true);
    };
    createButtons();
    if (withDoor) {
        door = TreasureDoorLayer::create();
        door->enterCallback = [this] { didEnterTreasureRoom(); };
        addChild(door, 0);
        hideAllButton();
        queueRunning = true;                        // until `tasks` are done: purchases and the counters on top wait
    }
    setTouchEnabled(true);
    SoundManager::playMapBGM();
    return true;
}

void TreasureChallengeLayer::createButtons() {
    buttons = MainButtonLayer::create(kMainSceneTreasure);
    buttons->buttonCallback = [this](MainButtonTag tag) { onButtonPressed(tag); };
    buttons->refreshRoomButtons(nullptr, false);
    addChild(buttons, 2);
    topBar = TopInfoNode::create([this](Ref* sender) { showBuyJewelAlert(sender); }, [this](Ref* sender) { showBuyLivesAlert(sender); },
                                 nullptr);
    addChild(topBar, 3);
}

void TreasureChallengeLayer::onEnter() {
    MainLayerBase::onEnter();
    hideButtonsBehindDialogs();
    DataManager::currentUser()->setLastStayRoomType(kMainSceneTreasure);
}

void TreasureChallengeLayer::onEnterTransitionDidFinish() {
    if (door) BonusCollectAniDelegate::onEnterTransitionDidFinish();        // `tasks` start when the player has entered
    else MainLayerBase::onEnterTransitionDidFinish();
}

void TreasureChallengeLayer::didEnterTreasureRoom() {
    std::exchange(door, nullptr)->removeFromParent();
    room->playBoxRepairAni([] {}, false);
    showAllButton();
    isEntering = true;
    callAfter(1, [this] {
        isEntering = false;
        initAutoPop();
    });
}

// Touches and buttons

bool TreasureChallengeLayer::onTouchBegan(Touch*, Event*) { return true; }

void TreasureChallengeLayer::onTouchEnded(Touch*, Event*) { room->hideBoxInfo(); }

void TreasureChallengeLayer::onTouchCancelled(Touch*, Event*) { room->hideBoxInfo(); }

bool TreasureChallengeLayer::onKeyBackAction() {
    if (isEntering || door) return true;
    return !isOpeningBox && MainLayerBase::onKeyBackAction();
}

void TreasureChallengeLayer::onButtonPressed(MainButtonTag tag) {
    if (isEntering || door || isOpeningBox) return;
    room->hideBoxInfo();
    if (tag == kButtonMagicHat) {
        if (!isInputBlocked()) showMagicHatAlert();
    } else if (tag == kButtonStart) {
        if (!isInputBlocked()) quickPlayAction();
    } else {
        MainLayerBase::onButtonPressed(tag);
    }
}

void TreasureChallengeLayer::quickPlayAction() {
    if (!getTreasure()->isOpen() || getTreasure()->isExpired()) return showEndedAlert();
    BeginLevelAlert* alert = BeginLevelAlert::create(getTreasure()->getLevel(), false);
    if (!alert) return;
    alert->didDismissCallback = [this, alert](LMAlertBase*) {
        if (alert->needShowStartRace()) startAndShowNextRaceRound();
    };
    alert->showInNode(this, LMAlertBase::Animation::Pop);
}

void TreasureChallengeLayer::showTreasureChallengeAlert() {
    if (!isInputBlocked()) quickPlayAction();
}

void TreasureChallengeLayer::showBuyLivesAlert(Ref*) {
    if (isInputBlocked()) return;
    SoundManager::playButtonEffect();
    BuyLivesAlert* alert = BuyLivesAlert::create("TreasureChallengeLayer");
    if (!alert) return;
    alert->playCallback = [this] { quickPlayAction(); };
    alert->showInNode(this);
}

// The end of the challenge

void TreasureChallengeLayer::showEndedAlert() {
    TreasureChallengeAlert* alert = TreasureChallengeAlert::create();
    alert->didDismissCallback = [this](LMAlertBase*) { checkCloseTreasure(); };
    alert->showInNode(this);
}

void TreasureChallengeLayer::endTreasureChallenge() { showEndedAlert(); }

void TreasureChallengeLayer::showMagicHatAlert() {
    MagicHatRankAlert* alert = MagicHatRankAlert::create();
    alert->didDismissCallback = [this](LMAlertBase*) { rankAlertDidDismiss(); };
    alert->showInNode(this);
}

void TreasureChallengeLayer::rankAlertDidDismiss() {
    if (!getTreasure()->isOpenAndActive()) showEndedAlert();
}

void TreasureChallengeLayer::checkCloseTreasure() {
    TreasureChallenge* treasure = getTreasure();
    if (treasure->isOpen()) {
        if (!treasure->isExpired()) return;
        if (treasure->isBoxFinished()) return openTreasureBox(false);
        if (!treasure->isClaimedCupReward()) return showMagicHatAlert();
        treasure->checkClose();
        if (!treasure->isOpen()) treasure->save(true);
    }
    callAfter(0.1f, [this] { goToMainRoomScene(); });
}

void TreasureChallengeLayer::goToMainRoomScene() {
    if (leaving) return;
    StoryData* story = DataManager::currentUser()->getStoryData();
    RoomData* unlocked = story->getUnlockedRoomData(kStoryBuildingMain);
    if (unlocked) story->setCurrentRoomData(unlocked);
    leaveTo(MainScene::mainRoom(kSourceTreasureRoom, unlocked));
}

// Keys and medals

MainTaskTreasureChallenge* TreasureChallengeLayer::getTask() const {
    return dynamic_cast<MainTaskTreasureChallenge*>(tasks->getRunningTask());
}

static TimedAction* moveSoftly(float seconds, const Vec2& offset, EaseFunction ease = Easing::sineInOut) {
    return Ease::create(MoveBy::create(seconds, offset), std::move(ease));
}

// A key or a medal appears, trembles, and flies to where it is counted.
void TreasureChallengeLayer::flyIcon(const char* frame, const Vec2& place, float scale, float delay, TimedAction* move,
                                     int z) {
    constexpr struct { float seconds, x, y; } kTremble[] = {{0.1f, 1.1f, 0.9f}, {0.1f, 0.92f, 1.08f}, {0.133f, 1.03f, 0.97f},
        {0.167f, 1, 1}, {0.267f, 1, 1}, {0.166f, 1.05f, 0.95f}, {0.1f, 0.95f, 1.05f}, {0.067f, 1, 1}};
    Sprite* icon = SpriteUtil::createWithSpriteFrameName(frame);
    icon->setPosition(place);
    icon->setScale(0.8f * scale);
    icon->setOpacity(0);
    addChild(icon, z);
    Vector<TimedAction*> tremble;
    tremble.add(Delay::create(delay));
    for (const auto& step : kTremble) {
        tremble.add(Ease::create(ScaleTo::create(step.seconds, step.x * scale, step.y * scale), Easing::sineInOut));
    }
    icon->run(Sequence::create(tremble));
    icon->run(Sequence::create({Delay::create(delay), FadeTo::create(0.1f, 255)}));
    icon->run(Sequence::create({Delay::create(delay), move, RemoveSelf::create()}));
}

static constexpr int kMaxFlying = 8;
static constexpr float kDelayBetween = 0.15f;

void TreasureChallengeLayer::playKeyCollectAnim(int count) {
    const int shown = std::min(count, kMaxFlying);
    const float scale = DeviceUtil::getBuildRoomLayerScale();
    for (int i = shown; i > 0; --i) {
        const Vec2 place = toLocal(room->getBoxWorldPosition()) + px(480 + 10 * static_cast<float>(i), 230) * scale;
        auto* hop = Together::create({moveSoftly(0.4f, px(-480, 0) * scale),
                                      Sequence::create({moveSoftly(0.2f, px(0, 150) * scale, Easing::sineOut),
                                                        moveSoftly(0.2f, px(0, -380) * scale, Easing::sineIn)})});
        flyIcon("TreasureChallengeLayer/magic_fly.png", place, scale, kDelayBetween * static_cast<float>(i - 1),
                Sequence::create({Delay::create(0.767f), moveSoftly(0.166f, px(0, -26)),
                                  moveSoftly(0.167f, px(0, 26), Easing::sineIn), hop}), 1);
    }
    run(Sequence::create({Delay::create(1.47f), Call::create([this] { room->playBoxHitAni(); }),
                          Delay::create(kDelayBetween * static_cast<float>(std::max(shown - 1, 0))),
                          Call::create([this] { room->runUpdateProgressOnKeyCollected(); })}));
}

void TreasureChallengeLayer::playMedalCollectAnim(int count, float) {
    const int shown = std::min(count, kMaxFlying);
    const float scale = DeviceUtil::getMainButtonScaleForPad();
    const Vec2 button = toLocal(buttons->getRankButtonPosInWorld());
    for (int i = shown; i > 0; --i) {
        const auto jitter = [i] { return i == 1 ? 0 : 60 * static_cast<float>(LMRandom::randomIntRange(0, 1)); };
        const Vec2 place = button + px(jitter() - 340, jitter() - 70) * scale;
        auto* hop = Together::create({moveSoftly(0.4f, px(340, 0) * scale),
                                      Sequence::create({moveSoftly(0.2f, px(0, 235) * scale, Easing::sineOut),
                                                        moveSoftly(0.2f, px(0, -165) * scale, Easing::sineIn)})});
        const auto arrive = [this] {
            if (buttons->getMagicHatButton()) buttons->getMagicHatButton()->playHatHitAnim();
            if (--flyingMedals > 0) return;
            if (MainTaskTreasureChallenge* task = getTask()) task->onTreasureChallengeLayerDidCollectMedal();
        };
        ++flyingMedals;
        flyIcon("TreasureChallengeLayer/medal.png", place, scale, kDelayBetween * static_cast<float>(i - 1),
                Sequence::create({Delay::create(1.1f), hop, Call::create(arrive)}), 4);
    }
}

// Boxes

void TreasureChallengeLayer::openTreasureBox(bool fromTask) {
    if (isFadingOut()) return;                                      // it opens when the player comes back
    isOpeningBox = true;
    rewardLayer = TCBoxRewardLayer::create(getTreasure()->getBoxData());
    if (!rewardLayer) return onRepairBoxCompleted(fromTask);        // without configuration there is none
    rewardLayer->collectCallback = [this, fromTask] { rewardsCollected(fromTask); };
    addChild(rewardLayer, 4);
    rewardLayer->moveBoxFrom(room->getBoxWorldPosition() - px(0, 40) * DeviceUtil::getBuildRoomLayerScale());
    setButtonEnabled(false);
    room->hideBox();
}

void TreasureChallengeLayer::rewardsCollected(bool fromTask) {
    TCBoxRewardLayer* opened = std::exchange(rewardLayer, nullptr);
    if (!opened) return;
    setButtonEnabled(true);
    for (Reward* reward : opened->getRewards()) playCollectAni(opened->getRewardIcons().at(reward), reward);
    const int medals = getTreasure()->getMedalNum() - getTreasure()->getMedalCupItemNumDisplay();
    if (medals > 0) playMedalCollectAnim(medals, 0);
    room->updateBoxProgress(false);                         // its panel has faded by now
    room->playBoxRepairAni([this, fromTask] { onRepairBoxCompleted(fromTask); }, true);
}

void TreasureChallengeLayer::onRepairBoxCompleted(bool fromTask) {
    TreasureChallenge* treasure = getTreasure();
    if (treasure->getBoxData() && treasure->isBoxFinished()) return openTreasureBox(fromTask);      // keys were left over
    isOpeningBox = false;
    MainTaskTreasureChallenge* task = getTask();
    if (fromTask && task) return task->onTreasureChallengeLayerOpenBoxCompleted();
    if (!treasure->isOpen() || !treasure->isExpired()) return;
    if (treasure->isClaimedCupReward()) showEndedAlert();
    else showMagicHatAlert();
}
