#include "race/screen/RaceChallengeAlertBase.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Touch.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/date/LMDateOnline.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "race/screen/RaceChallengeBox.h"
#include "race/screen/RaceChallengeHelpLayer.h"
#include "race/screen/RaceChallengePlayer.h"
#include "race/screen/RaceRewardLayer.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/PrizeCount.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/toolkit/LMActionCommon.h"
#include "ui/widgets/RewardBubble.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kTick = "updateTime";

static RaceChallenge* getRace() { return DataManager::currentUser()->getRaceChallenge(); }

RaceChallengeAlertBase::RaceChallengeAlertBase(std::string background, RaceRound* round)
    : AlertBase(std::move(background),
                {"AlertLayer/RaceChallenge/RaceChallengeAlert", "AlertLayer/Build/RoomSelectAlert",
                 "AlertLayer/DailyBonus/DailyBonusAlert", "AlertLayer/Other/EditProfileAlert"}),
      raceRound(round) {}

RaceChallengeAlertBase::~RaceChallengeAlertBase() { RaceChallengeAlertBase::unloadResources(); }

RaceChallengeAlertBase* RaceChallengeAlertBase::create() {
    auto* alert = new RaceChallengeAlertBase("", nullptr);
    return finishCreate(alert, alert->init());
}

// Lets opponents play their levels since the last turn, before their positions are drawn.
bool RaceChallengeAlertBase::init() {
    if (raceRound) raceRound->checkLevelProgress();
    return AlertBase::init();
}

void RaceChallengeAlertBase::unloadResources() {
    for (const UISpineFileID file : {UISpineFileID::MotorAni, UISpineFileID::RaceBoxAni, UISpineFileID::AirshipAni,
                                     UISpineFileID::RaceRewardAni}) {
        UISpineLoader::sharedInstance()->unload(file);
    }
    AlertBase::unloadResources();
}

RaceChallengeAlertBase* RaceChallengeAlertBase::needStartAction() {
    needsStart = true;
    return this;
}

// Positions

float RaceChallengeAlertBase::getPlayerPositionX(int levels) const {
    if (raceRound && raceRound->getLevels() > 0 && levels >= raceRound->getLevels()) return finishedX;
    return getPlayerPositionFallDownX(levels);
}

float RaceChallengeAlertBase::getPlayerPositionFallDownX(int levels) const {
    const int length = raceRound ? raceRound->getLevels() : 0;
    if (length < 1) return startLineX;
    return startLineX + (finishLineX - startLineX) * static_cast<float>(levels) / static_cast<float>(length);
}

float RaceChallengeAlertBase::getBoxPositionY(int) { return containerNode->getContentSize().height / 2; }

void RaceChallengeAlertBase::runFlagFloatAction(Node* node) {
    if (!dynamic_cast<Sprite*>(node)) return;
    const auto sway = [](float seconds, float rise) {
        return Ease::create(MoveBy::create(seconds, px(0, rise)), Easing::sineInOut);
    };
    node->stopActions();
    node->run(Forever::create(Sequence::create({sway(1.33f, 6), sway(1.67f, -6)})));
}

// Showing

void RaceChallengeAlertBase::showInNode(Node* node, Animation) {
    if (!canShowIn(node)) return;
    constexpr float kSeconds = 0.5f, kStartDelay = 0.2f;
    if (!LMDateOnline::isUpdated() && !LMDateOnline::isUpdating()) LMDateOnline::updateServerTime(20);
    SoundManager::playEffect(kSoundAlert);
    beginShow();
    fadeShadowIn(kSeconds);
    containerNode->stopActions();
    containerNode->setOpacity(255);
    containerNode->setScale(0);
    containerNode->run(LMActionCommon::scaleUp(alertContainerScale()));
    addToNode(node);
    if (needsStart) {
        readyRunCompetingStartAction();
        callAfter(kStartDelay, [this] { endShowAfter(runCompetingStartAction()); });
    } else {
        endShowAfter(kSeconds);
    }
    slideDecorationsIn();
    announceShow();
}

void RaceChallengeAlertBase::slideDecorationsIn() {
    const auto slideIn = [](Node* picture, const Vec2& offset, float moveSeconds, float fadeSeconds,
                            const EaseFunction& ease) {
        if (!picture) return;
        const Vec2 place = picture->getPosition();
        picture->setPosition(place + offset);
        picture->setOpacity(0);
        picture->run(Together::create(
            {Ease::create(MoveTo::create(moveSeconds, place), ease), FadeTo::create(fadeSeconds, 255)}));
    };
    slideIn(leftDecoration, px(-200, 0), 0.5f, 0.3f, Easing::backOut);
    slideIn(rightDecoration, px(200, 0), 0.5f, 0.3f, Easing::backOut);
    slideIn(frontBackdrop, px(0, -200), 0.2f, 0.2f, Easing::sineIn);
    slideIn(backBackdrop, px(0, -200), 0.2f, 0.2f, Easing::sineIn);
}

void RaceChallengeAlertBase::readyRunCompetingStartAction() {
    const auto hide = [](Node* node) {
        if (!node) return;
        node->stopActions();
        node->setOpacity(0);
    };
    for (Sprite* frame : racerFrames) hide(frame);
    hide(startMarker);
    hide(finishMarker);
    for (RaceChallengePlayer* racer : racers) {
        racer->stopActions();
        racer->setVisible(false);
    }
    for (const auto& [ranking, box] : boxes) {
        box->stopActions();
        box->setVisible(false);
    }
}

float RaceChallengeAlertBase::runCompetingStartAction() { return 0; }

// Animates what has changed since the dialog was last shown. When a racer has just reached the finish, no chest changes
// its lane: that racer's chest jumps instead.
void RaceChallengeAlertBase::didShow() {
    if (raceRound) {
        const bool handOver = !raceRound->hasNewPlayerFinishedAlert() && raceRound->isRankingBoxDisplayChanged();
        if (!raceRound->isSynedAlert()) moveAllPlayers();
        if (handOver) {
            for (const auto& [ranking, box] : boxes) playBoxDismissAnimation(box, ranking);
        }
    }
    AlertBase::didShow();
}

// Racers

void RaceChallengeAlertBase::moveAllPlayers() {
    std::vector<RaceChallengePlayer*> moving;
    bool changed = false;
    for (RaceChallengePlayer* racer : racers) {
        RacePlayer* record = racer->getRacePlayer();
        if (!record || record->isSynedAlert()) continue;
        const int shown = record->getLevelsDisplayAlert();
        const int fall = record->getRaceType() == kRaceMotor ? record->getLevelsFailbackAlert() : 0;
        // The racer never moves back before it falls.
        racer->setLevelsFailbackAlert(fall >= 1 ? std::max(fall, shown) : 0);
        if (racer->getLevelsFailbackAlert() >= 1 || record->getLevels() != shown) {
            racer->setMoveFromLevels(shown);
            racer->setMoveToLevels(record->getLevels());
            moving.push_back(racer);
        }
        record->synAlert();
        changed = true;
    }
    if (changed) getRace()->save(true);

    const auto order = [](const RaceChallengePlayer* racer) {
        return std::pair(-racer->getMoveLevels(), racer->getRacePlayer()->getRanking());
    };
    std::stable_sort(moving.begin(), moving.end(), [&](const auto* a, const auto* b) { return order(a) < order(b); });
    float first = 0;
    for (size_t i = 0; i < moving.size(); ++i) {
        runPlayerMoveAction(moving[i], getMoveSeconds(moving[i], static_cast<int>(i), first));
    }
}

// How long a racer moves. Scooters all have the same speed. Airships arrive half a second apart: `first` keeps the time
// of the first one for the others.
float RaceChallengeAlertBase::getMoveSeconds(const RaceChallengePlayer* racer, int order, float& first) const {
    const float speed = px(180);
    const int length = raceRound->getLevels();
    const float level = length >= 1 ? std::abs(startLineX - finishLineX) / static_cast<float>(length) : 0;
    const float distance = level * static_cast<float>(racer->getMoveLevels());
    if (raceRound->getType() != kRaceAirship) return distance / speed;
    if (order > 0) return first + 0.5f * static_cast<float>(order);
    const float beyond = racer->getRacePlayer()->isFinished() ? std::abs(finishedX - finishLineX) : 0;
    return first = std::clamp((distance + beyond) / speed, 0.6f, 4.2f);
}

void RaceChallengeAlertBase::runPlayerMoveAction(RaceChallengePlayer* racer, float seconds) {
    ++movingRacers;
    racer->playMoveAnim();
    const int fall = racer->getLevelsFailbackAlert();
    float x = getPlayerPositionX(racer->getMoveToLevels()), firstLeg = seconds, rest = 0;
    if (fall >= 1) {
        const int levels = racer->getMoveLevels();
        const auto ahead = static_cast<float>(std::abs(fall - racer->getMoveFromLevels()));
        x = getPlayerPositionFallDownX(fall);
        firstLeg = levels > 0 ? ahead / static_cast<float>(levels) * seconds : 0;
        rest = std::max(seconds - firstLeg, 0.0f);
    }
    racer->startUpdateScore(firstLeg);
    letBoxJump(racer, x, firstLeg);

    const bool airship = raceRound->getType() == kRaceAirship;
    auto* move = Ease::create(MoveTo::create(firstLeg, {x, racer->getPosition().y}), airship ? Easing::sineOut : nullptr);
    racer->run(Sequence::create({move, Call::create([this, racer, rest] { didPlayerMoveAction(racer, rest); })}));
}

void RaceChallengeAlertBase::didPlayerMoveAction(RaceChallengePlayer* racer, float secondsLeft) {
    --movingRacers;
    if (racer->getLevelsFailbackAlert() < 1) return racer->playIdleAnim();
    racer->setLevelsFailbackAlert(0);
    playPlayerFallDownAnimation(racer, secondsLeft);
}

void RaceChallengeAlertBase::playPlayerFallDownAnimation(RaceChallengePlayer* racer, float secondsLeft) {
    racer->run(Sequence::create({Delay::create(racer->playFallDownAnim() + 0.1f), Call::create([=, this] {
                                     didPlayerFallDownAnimation(racer, secondsLeft);
                                 })}));
}

void RaceChallengeAlertBase::didPlayerFallDownAnimation(RaceChallengePlayer* racer, float secondsLeft) {
    racer->setPosition({startLineX, racer->getPosition().y});
    racer->restartScore();
    racer->run(Sequence::create({Delay::create(racer->playRebornAnim()), Call::create([=, this] {
                                     if (racer->getMoveToLevels() >= 1) runPlayerMoveAction(racer, secondsLeft);
                                     else racer->playIdleAnim();
                                 })}));
}

void RaceChallengeAlertBase::playPlayerBornAnimation(RaceChallengePlayer* racer) {
    racer->run(Sequence::create(
        {Delay::create(racer->playRebornAnim()), Call::create([racer] { racer->playIdleAnim(); })}));
}

// Chests

// The chest jumps when its racer comes near.
void RaceChallengeAlertBase::letBoxJump(RaceChallengePlayer* racer, float targetX, float seconds) {
    const int ranking = racer->getRacePlayer()->getRanking();
    if (std::abs(targetX - finishedX) > 0.01f || !boxes.at(ranking)) return;
    const float near = std::abs(finishedX - finishLineX) + px(150), distance = targetX - racer->getPosition().x;
    float delay = 0;
    if (seconds > 0.6f && distance > near) {
        const float share = (distance - near) / distance;
        delay = seconds * (raceRound->getType() == kRaceAirship ? Easing::sineIn(share) : share);
    }
    callAfter(delay, [this, ranking] {
        if (RaceChallengeBox* box = boxes.at(ranking)) playBoxJumpAnimation(box);
    });
}

void RaceChallengeAlertBase::playBoxJumpAnimation(RaceChallengeBox* box) {
    ++jumpingBoxes;
    callAfter(box->playJumpAnim(), [this] { --jumpingBoxes; });
}

void RaceChallengeAlertBase::playBoxDismissAnimation(RaceChallengeBox* box, int key) {
    const RacePlayer* holder = raceRound->getRacePlayerRankingDisplayAlert(box->getRanking());
    if (!holder) return;
    const int track = holder->getRaceTrackID();
    box->run(Sequence::create({Delay::create(box->playDismissAnim()), Call::create([=, this] {
                                   box->setPosition({box->getPosition().x, getBoxPositionY(track)});
                                   if (Menu* holding = boxMenus.at(key)) holding->setZOrder(2 * track - 1);
                                   playBoxShowAnimation(box);
                               })}));
}

void RaceChallengeAlertBase::playBoxShowAnimation(RaceChallengeBox* box) {
    box->run(Sequence::create({Delay::create(box->playShowAnim()), Call::create([box] { box->playIdleAnim(); })}));
}

// What is in a chest

void RaceChallengeAlertBase::boxAction(RaceChallengeBox* box) {
    SoundManager::playEffect(kSoundButton);
    if (!bubbleBox && isBubbleShown()) hideBoxBubble();
    else showBoxBubble(box);
}

void RaceChallengeAlertBase::showBoxBubble(RaceChallengeBox* box) {
    RaceRound* round = getRace()->getRaceRound();
    if (!box || !round) return;
    if (box == bubbleBox) return hideBoxBubble();
    bubbleBox = box;
    if (bubble) bubble->removeFromParent();
    constexpr float kSteps[] = {0, 0, 242, 202, 151, 154, 148};         // between two icons, by the number of rewards
    const Vector<Reward*> rewards = round->getRewards(std::max(box->getRanking(), 1));
    bubble = RewardBubble::create({.bubble = "RaceChallengeAlert/tips_bg.png",
                                   .icon = [](const Reward* reward) { return getRewardIconFrameName(reward->getID()); },
                                   .unlimited = "DailyBonusAlert/unlimited.png",
                                   .step = kSteps[std::clamp(rewards.size(), 0, 6)],
                                   .iconY = 190, .countY = 91, .iconScale = 1},
                                  rewards);
    bubble->setAnchor({0.5f, 0});
    bubble->setPosition(box->getPosition() + px(0, 80));
    containerNode->addChild(bubble, 99);
    bubble->popIn();
}

bool RaceChallengeAlertBase::isBubbleShown() const { return bubble && bubble->getParent(); }

std::string RaceChallengeAlertBase::getRewardIconFrameName(RewardType type) {
    return "DailyBonusAlert/Tips/reward_" + std::to_string(Reward(type, 0).getDisplayRewardID()) + ".png";
}

void RaceChallengeAlertBase::hideBoxBubble() {
    if (!isBubbleShown()) return;
    bubbleBox = nullptr;
    bubble->popOut();
}

// Buttons

// While racers or chests move, the dialog can't be closed: their records are already marked as shown, so the player
// would never see the rest of the animation.
bool RaceChallengeAlertBase::isBusy() const {
    return isShowing || isDismissing || movingRacers != 0 || jumpingBoxes != 0;
}

void RaceChallengeAlertBase::dismissWithTag(int tag) {
    if (isBusy()) return;
    SoundManager::playEffect(kSoundButton);
    buttonTag = tag;
    dismiss();
}

void RaceChallengeAlertBase::playAction() {
    RaceChallenge* race = getRace();
    const bool over = race->isFinished() || (race->getRaceRound() && race->getRaceRound()->isFinished());
    dismissWithTag(race->hasRewardToClaim() ? kTagReward : over ? kTagResult : kTagPlay);
}

void RaceChallengeAlertBase::closeAction(Ref*) { dismissWithTag(kTagClose); }

bool RaceChallengeAlertBase::onKeyBackAction() {
    if (helpLayer && helpLayer->isVisible()) helpLayer->dismiss();
    else dismissWithTag(kTagNone);
    return true;
}

void RaceChallengeAlertBase::helpAction() {
    SoundManager::playEffect(kSoundButton);
    if (!helpLayer) {
        helpLayer = RaceChallengeHelpLayer::create();
        if (!helpLayer) return;
        addChild(helpLayer, 100);
    }
    helpLayer->show();
}

void RaceChallengeAlertBase::onTouchEnded(Touch* touch, Event*) {
    const bool beside = !touchBeganInContent && !touchMoved && !isInContent(touch->getLocation());
    if (!beside || isBubbleShown()) hideBoxBubble();
    else if (!isBusy()) dismiss();
}

// Time

void RaceChallengeAlertBase::updateTime(float) {
    const double end = getRace()->getEndDate();
    if (countdown) countdown->setEndDateAndUpdate(end);
    if (Clock::now() <= end) startUpdateTime();
    else stopUpdateTime();
}

void RaceChallengeAlertBase::startUpdateTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateTime(dt); });
}

void RaceChallengeAlertBase::stopUpdateTime() { unschedule(kTick); }

// Closing

void RaceChallengeAlertBase::dismiss(Animation) { AlertBase::dismiss(Animation::Pop); }

float RaceChallengeAlertBase::playExit(Animation to) {
    const auto slideOut = [](Node* picture, const Vec2& offset) {
        if (!picture) return;
        picture->stopActions();
        picture->setOpacity(255);
        picture->run(Together::create(
            {Ease::create(MoveBy::create(0.5f, offset), Easing::sineIn), FadeTo::create(0.2f, 0)}));
    };
    slideOut(leftDecoration, px(-600, 0));
    slideOut(rightDecoration, px(600, 0));
    slideOut(frontBackdrop, px(0, -600));
    slideOut(backBackdrop, px(0, -600));
    return AlertBase::playExit(to);
}

void RaceChallengeAlertBase::didDismiss() {
    RaceChallenge* race = getRace();
    if (race->hasRewardToClaim()) {
        buttonTag = kTagReward;
        RaceRewardLayer* layer = getParent() ? RaceRewardLayer::create(raceRound) : nullptr;
        if (layer) {
            getParent()->addChild(layer, 100);
            if (const auto callback = rewardLayerCallback) callback(this, layer);
        }
    } else if (race->isFinished()) {
        buttonTag = kTagResult;
    }
    AlertBase::didDismiss();
}
