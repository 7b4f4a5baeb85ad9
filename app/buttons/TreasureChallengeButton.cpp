#include "app/buttons/TreasureChallengeButton.h"

#include <string>

#include "app/buttons/CaptionButton.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/LanguageChange.h"
#include "ui/labels/TimeLeftLabel.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr const char* kTick = "updateTime";

static TreasureChallenge* getChallenge() { return DataManager::currentUser()->getTreasureChallenge(); }

static TimeLeftLabel* createTimeLeft() {
    const TextSizes unit(45, {{SimpleChinese, 38}, {{TraditionalChinese, Japanese, Korean, Vietnamese}, 39}});
    const TextSizes finished(45, {{Russian, 28}, {{Portuguese, Spanish, Italian}, 37}, {Vietnamese, 32}, {Turkish, 34},
                                  {Thai, 39}});
    return TimeLeftLabel::create({.number = 43, .unit = unit, .finished = finished, .hourGap = 14, .maxWidth = px(188),
                                  .style = [](Label* text) { text->setTextColor(kPlateText); }});
}

TreasureChallengeButton* TreasureChallengeButton::create(const Callback& callback) {
    return createRef<TreasureChallengeButton>(callback);
}

bool TreasureChallengeButton::init(const Callback& callback) {
    const std::string frame = "BuildMainLayer/btn_hat_" + std::to_string(getChallenge()->getCupLevel()) + ".png";
    if (!init(SpriteUtil::createWithSpriteFrameName(frame), nullptr, ReddotType::Animated, callback, false)) return false;
    timeLeft = createTimeLeft();
    timeLeft->setPosition(px(127, 41));
    addChild(timeLeft);
    setReddotPos(CaptionButton::getBadgePosition());
    updateTime(0);
    return true;
}

void TreasureChallengeButton::onEnter() {
    ReddotMenuItem::onEnter();
    LMEventCenter::sharedInstance()->addListener(kNotificationChangeLanguage, this,
                                                 [this](LMEvent* event) { languageChanged(event); });
    startUpdateTime();
}

void TreasureChallengeButton::onExit() {
    ReddotMenuItem::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
    stopUpdateTime();
}

void TreasureChallengeButton::startUpdateTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateTime(dt); });
}

void TreasureChallengeButton::stopUpdateTime() { unschedule(kTick); }

void TreasureChallengeButton::updateTime(float) {
    timeLeft->showTime(getChallenge()->getLeftTime());
    if (getChallenge()->isExpired()) stopUpdateTime();
}

void TreasureChallengeButton::languageChanged(LMEvent*) {
    timeLeft->forgetWords();
    updateTime(0);
}
