#include "race/screen/RaceChallengePlayer.h"

#include <algorithm>
#include <cstdlib>
#include <string>

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "race/RacePlayer.h"
#include "race/RaceTypes.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

static constexpr const char* kCounting = "updatingScore";

static TimedAction* smooth(TimedAction* action) { return Ease::create(action, Easing::sineInOut); }

RaceChallengePlayer::RaceChallengePlayer() = default;

RaceChallengePlayer::~RaceChallengePlayer() = default;

RaceChallengePlayer* RaceChallengePlayer::create(RacePlayer* player) { return createRef<RaceChallengePlayer>(player); }

bool RaceChallengePlayer::init(RacePlayer* racer) {
    if (!racer || !Node::init()) return false;
    setCascadesOpacity(true);
    setRacePlayer(racer);
    playIdleAnim();
    return true;
}

bool RaceChallengePlayer::isMotor() const { return player->getRaceType() != kRaceAirship; }

void RaceChallengePlayer::setRacePlayer(RacePlayer* racer) {
    if (!racer) return;
    player = racer;
    setContentSize(isMotor() ? pxSize(226, 188) : pxSize(233, 156));
    createVehicle();
    updateScore();
}

void RaceChallengePlayer::createVehicle() {
    if (vehicle) vehicle->removeFromParent();
    const UISpineFileID file = isMotor() ? UISpineFileID::MotorAni : UISpineFileID::AirshipAni;
    vehicle = UISpineLoader::sharedInstance()->getAnimation(file);
    if (!vehicle) return;
    const bool you = player->getPlayerType() == RacePlayer::kPlayerYou;
    vehicle->setSkin(isMotor() ? (you ? "Red" : "Blue") : (you ? "Orange" : "Green"));
    vehicle->play("Wait", true);
    vehicle->setPosition(getContentSize().getMiddle());
    addChild(vehicle);
}

int RaceChallengePlayer::getMoveLevels() const {
    return fallPoint >= 1 ? std::abs(fallPoint - moveFrom + moveTo) : std::abs(moveTo - moveFrom);
}

// Vehicle

float RaceChallengePlayer::play(const char* clip, bool loop) {
    return vehicle ? std::max(vehicle->play(clip, loop), 0.0f) : 0;
}

void RaceChallengePlayer::playIdleAnim() {
    if (vehicle && vehicle->getPlaying() == "Move") vehicle->setMix("Move", "Wait", 1);
    play("Wait", true);
}

float RaceChallengePlayer::playMoveAnim() { return play("Move", true); }

float RaceChallengePlayer::playFallDownAnim() {
    if (!vehicle) return 0;
    if (badge) {
        badge->stopActions();
        badge->setScale(1);
        badge->setOpacity(255);
        auto* vanish = Together::create({ScaleTo::create(0.23f, 0.5f), FadeTo::create(0.23f, 0)});
        badge->run(Sequence::create({Delay::create(0.5f), smooth(vanish)}));
    }
    return isMotor() ? play("fall", false) : 0;
}

float RaceChallengePlayer::playRebornAnim() {
    if (!vehicle) return 0;
    if (badge) {
        badge->stopActions();
        badge->setScale(0.5f);
        badge->setOpacity(0);
        auto* appear = Together::create({smooth(ScaleTo::create(0.2f, 1.1f)), FadeTo::create(0.2f, 255)});
        badge->run(Sequence::create({Delay::create(0.23f), appear, smooth(ScaleTo::create(0.23f, 0.95f)),
                                     smooth(ScaleTo::create(0.2f, 1))}));
    }
    return play("Show", false);
}

// Badge

Vec2 RaceChallengePlayer::getBubblePosition(RaceChallengeType type) {
    return type == kRaceAirship ? px(90, 22) : px(94, 156);
}

void RaceChallengePlayer::updateScore() {
    if (!player) return;
    shownLevels = static_cast<float>(player->getLevelsDisplayAlert());
    if (!badge) createBadge();
    badge->setVisible(true);
    badge->setPosition(getBubblePosition(player->getRaceType()));
    showScore();
}

void RaceChallengePlayer::createBadge() {
    const char* frame = isMotor() ? "RaceChallengeAlert/Motor/rank_bg.png" : "RaceChallengeAlert/Airship/rank_bg.png";
    badge = ScreenUtil::addPicture(this, frame, {});
    if (isMotor()) badge->setAnchor({1, 0.5f});

    const Color4 colour = isMotor() ? Color4{197, 37, 226} : Color4{255, 255, 255};
    badgeLabel = ScreenUtil::createLiteralText("0", isMotor() ? 40 : 44, TextLook{colour});
    badgeLabel->setFontName(LabelExt::getPlainFontFile());
    const Size size = badge->getContentSize();
    badgeLabel->setPosition({size.width / 2 - (isMotor() ? px(8) : 0), size.height / 2 + px(2)});
    badge->addChild(badgeLabel);
}

void RaceChallengePlayer::showScore() {
    badgeLabel->setString(std::to_string(static_cast<int>(shownLevels)));
    const float width = badgeLabel->getContentSize().width;
    badgeLabel->setScale(width > px(105) ? px(105) / width : 1);
}

void RaceChallengePlayer::restartScore() {
    stopUpdateScore();
    shownLevels = 0;
    showScore();
}

// The record was marked as shown before the move began, so `getLevelsDisplayAlert` is already the level where it ends.
void RaceChallengePlayer::startUpdateScore(float duration) {
    if (isScheduled(kCounting)) return;
    const int target = fallPoint >= 1 ? fallPoint : player->getLevelsDisplayAlert();
    if (shownLevels >= static_cast<float>(target)) return;
    countTarget = target;
    levelsPerSecond = (static_cast<float>(target) - shownLevels) / (duration > 0.5f ? duration - 0.5f : 0.05f);
    schedule(kCounting, 0, [this](float dt) { updatingScore(dt); });
}

void RaceChallengePlayer::updatingScore(float dt) {
    shownLevels = std::min(shownLevels + levelsPerSecond * dt, static_cast<float>(countTarget));
    if (shownLevels >= static_cast<float>(countTarget)) stopUpdateScore();
    showScore();
}

void RaceChallengePlayer::stopUpdateScore() { unschedule(kCounting); }
