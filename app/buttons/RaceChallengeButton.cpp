#include "app/buttons/RaceChallengeButton.h"

#include <cmath>
#include <string>

#include "app/mainscreen/MainItemTime.h"
#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr const char* kTick = "updateTime";

static RaceChallenge* getRace() { return DataManager::currentUser()->getRaceChallenge(); }

static bool isAirship() { return getRace()->getRaceChallengeType() == kRaceAirship; }

RaceChallengeButton* RaceChallengeButton::create(const Callback& callback) {
    return createRef<RaceChallengeButton>(callback);
}

bool RaceChallengeButton::init(const Callback& callback) {
    const char* frame = isAirship() ? "BuildMainLayer/btn_airship.png" : "BuildMainLayer/btn_motor.png";
    if (!init(SpriteUtil::createWithSpriteFrameName(frame), nullptr, ReddotType::Animated, callback, false)) return false;
    playIdleAnim();
    const float middle = getContentSize().width / 2;
    rankingPlate = ScreenUtil::addPicture(this, "BuildMainLayer/race_num_bg.png", {middle, px(67)}, 1);
    updateRanking();
    updateTime(0);
    updateReminder();
    setReddotPos(px(33, 200));
    return true;
}

void RaceChallengeButton::onEnter() {
    ReddotMenuItem::onEnter();
    updateTime(0);
}

void RaceChallengeButton::onExit() {
    ReddotMenuItem::onExit();
    stopUpdateTime();
}

UISpineAnimation* RaceChallengeButton::addRacer(int z) {
    const UISpineFileID file = isAirship() ? UISpineFileID::AirshipButtonAni : UISpineFileID::MotorButtonAni;
    UISpineAnimation* figure = UISpineLoader::sharedInstance()->getAnimation(file);
    if (!figure) return nullptr;
    const Size size = getContentSize();
    figure->setPosition({size.width / 2, size.height / 2 + px(8)});
    addChild(figure, z);
    return figure;
}

void RaceChallengeButton::playIdleAnim() {
    if (!racer) racer = addRacer(0);
    if (racer) racer->play("Wait", true);
}

void RaceChallengeButton::playProgress() {
    if (UISpineAnimation* effect = addRacer(3)) effect->playAndRemove("Progress");
}

void RaceChallengeButton::updateRanking() {
    const RaceRound* round = getRace()->getRaceRound();
    const RacePlayer* you = round ? round->getRacePlayerYou() : nullptr;
    rankingPlate->setVisible(you);
    if (ranking) ranking->setVisible(you);
    if (!you) return;
    const std::string place = std::to_string(you->getRankingDisplayItem());
    if (ranking) return ranking->setString(place);
    ranking = ScreenUtil::createLiteralText(place, 35, TextLook{{255, 255, 255, 255}, {191, 92, 7, 255}, 4});
    ranking->setPosition({getContentSize().width / 2, px(73)});
    addChild(ranking, 1);
}

void RaceChallengeButton::updateTime(float) {
    const double end = getRace()->isAllRaceComplete() ? 0 : getRace()->getEndDate();
    const Size size = getContentSize();
    if (!countdown && (countdown = MainItemTime::create(end))) {
        countdown->setPosition({size.width / 2 - px(3.5f), size.height / 2 - px(94.5f)});
        addChild(countdown, 2);
    }
    if (countdown) countdown->setEndDateAndUpdate(end);
    if (Clock::now() <= end) return startUpdateTime();
    updateReminder();
    stopUpdateTime();
}

void RaceChallengeButton::startUpdateTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateTime(dt); });
}

void RaceChallengeButton::stopUpdateTime() { unschedule(kTick); }

void RaceChallengeButton::updateReminder() {
    const RaceRound* round = getRace()->getRaceRound();
    const bool reminds = (round && round->hasRewardToClaim()) || !getRace()->isInRaceRound() || getRace()->isExpired();
    setReddotVisiable(reminds, reminds ? "t" : "");
}

Vec2 RaceChallengeButton::getWorldIconPosition() const {
    const Vec2 icon = toWorld({getContentSize().width / 2, px(121)});
    return {std::trunc(icon.x), std::trunc(icon.y)};
}

void RaceChallengeButton::playHitAnim() {
    updateTime(0);
    const auto land = [this] {
        playProgress();
        updateRanking();
    };
    run(Sequence::create({Ease::create(ScaleTo::create(0.067f, 0.9f * originScale), Easing::sineInOut),
                          Call::create(land), ScaleTo::create(0.067f, originScale)}));
}

void RaceChallengeButton::playFallDownAnim() {
    playProgress();
    updateTime(0);
    run(Sequence::create({Delay::create(0.1f), Call::create([this] { updateRanking(); })}));
}
