#include "race/screen/RaceUnlockAlert.h"

#include "engine/base/Clock.h"
#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RaceChallengeCfg.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr const char* kTick = "updateTime";

static RaceChallenge* getRace() { return DataManager::currentUser()->getRaceChallenge(); }

static bool isAirship() { return getRace()->getRaceChallengeType() == kRaceAirship; }

RaceUnlockAlert* RaceUnlockAlert::create(RaceUnlockType type) { return createAlert<RaceUnlockAlert>(type); }

// After the last round there is no next one to announce, so the dialog is the same as before the first.
RaceUnlockAlert::RaceUnlockType RaceUnlockAlert::getTypeToShow() {
    RaceChallenge* race = getRace();
    RaceRound* round = race->getRaceRound();
    if (race->isFinished()) return kRaceUnlockOver;
    if (!round || !round->isFinished()) return kRaceUnlockStart;
    if (!round->isWin()) return kRaceUnlockFail;
    return race->isLastRaceRound(round) ? kRaceUnlockStart : kRaceUnlockWin;
}

RaceUnlockAlert::RaceUnlockAlert(RaceUnlockType type)
    : AlertBase(isAirship() ? "AlertBG/RaceUnlockAlertBG1.webp" : "AlertBG/RaceUnlockAlertBG2.webp",
                {"AlertLayer/RaceChallenge/RaceChallengeAlert", "AlertLayer/Build/RoomSelectAlert"}),
      type(type) {}

RaceUnlockAlert::~RaceUnlockAlert() = default;

// Content

void RaceUnlockAlert::build() {
    const float x = middle();
    if (isAirship()) {
        addCloseButton(px(1660, 1159), "RaceChallengeAlert/Airship/btn_close.png");
        titleLabel = addTitle(getTitleKey(), {94, {{{Italian, Japanese}, 90}, {German, 85},
                                                   {{French, Vietnamese, Turkish}, 80}, {Russian, 65},
                                                   {{Spanish, Portuguese}, 70}}},
                              {x, px(1244)}, TextLook{{255, 255, 255}, {92, 41, 217}, 4, {43, 45, 165}, 8});
    } else {
        addCloseButton(px(1600, 1236), "RaceChallengeAlert/Motor/btn_close.png");
        titleLabel = addTitle(getTitleKey(), {99, {{Spanish, 75}, {Thai, 80}}}, {x, px(1245)},
                              TextLook{{255, 255, 255}, {7, 88, 168}, 4});
    }
    addTime();

    const Color4 outline = isAirship() ? Color4{4, 78, 152} : Color4{123, 7, 147};
    hintLabel = ScreenUtil::createLiteralText(getHintString(), getHintFontSize(), TextLook{{255, 255, 255}, outline, 4},
                                              getHintMaxLineWidth());
    hintLabel->setLineSpacing(getHintLineSpacing());
    hintLabel->setPosition({x, getHintPosY()});
    containerNode->addChild(hintLabel);

    startLabel = ScreenUtil::createLiteralText(getStartString(), getStartFontSize(), TextEffect::GreenButton);
    addButton("RaceChallengeAlert/btn_green.png", startLabel, {x, getStartPosY()},
              [this](Ref* sender) { startAction(sender); });
}

void RaceUnlockAlert::addTime() {
    const double end = getRace()->getEndDate();
    Node* parent = containerNode;
    if (getRace()->getRaceChallengeType() == kRaceMotor) {
        parent = addPicture("RoomSelectAlert/time_bg.png", {middle(), px(368)}, 1);
        countdown = TreasureCountdown::create(end, px(48), px(260), TextLook{{186, 86, 6}});
        countdown->setPosition(px(244, 57));
    } else {
        addPicture("RaceChallengeAlert/Airship/clock.png", px(804, 1131));
        countdown = TreasureCountdown::create(end, px(39), px(170), TextLook{{250, 250, 252}, {62, 32, 197}, 4});
        countdown->setPosition(px(919, 1131));
    }
    countdown->setAnchor({0.5f, 0.5f});
    countdown->startUpdateTime();
    parent->addChild(countdown);
}

// The text key of the next round's title.
std::string RaceUnlockAlert::getTitleKey() const {
    RaceChallenge* race = getRace();
    int number = 1;
    if (const RaceRoundCfg* next = race->getNextRaceRoundCfg()) number = next->getRoundID();
    else if (const RaceRound* round = race->getRaceRound()) number = round->getRoundID();
    return (isAirship() ? "RaceChallengeText.AirshipTitle" : "RaceChallengeText.MotorTitle") +
           std::to_string(number + 1);
}

std::string RaceUnlockAlert::getHintString() const {
    switch (type) {
        case kRaceUnlockFail: return ScreenUtil::getText("RaceChallengeText.Fail", {titleLabel->getString()});
        case kRaceUnlockWin:
            return ScreenUtil::getText("RaceChallengeText.Win", {ScreenUtil::getText(getTitleKey())});
        case kRaceUnlockOver: return ScreenUtil::getText("RaceChallengeText.Over");
        default: break;
    }
    if (!isAirship()) return ScreenUtil::getText("RaceChallengeText.BeatRewards");
    const RaceRoundCfg* next = getRace()->getNextRaceRoundCfg();
    if (!next) return ScreenUtil::getText("RaceChallengeText.FirstRewards");
    return ScreenUtil::getText("RaceChallengeText.FirstRewards", {std::to_string(next->getLevels())});
}

TextSizes RaceUnlockAlert::getHintFontSize() const {
    if (isAirship()) {
        if (type == kRaceUnlockFail) return {64, {{{Spanish, Portuguese}, 60}, {German, 56}, {{French, Russian}, 54}}};
        if (type == kRaceUnlockWin) return {64, {{{German, French, Russian}, 50}, {Vietnamese, 54}}};
        return 64;
    }
    const float german = type == kRaceUnlockWin ? 48 : 56, russian = type == kRaceUnlockOver ? 56 : 48;
    return {64, {{Russian, russian}, {German, german}, {{Spanish, French, Vietnamese}, 56}, {Korean, 60}}};
}

std::string RaceUnlockAlert::getStartString() const {
    return ScreenUtil::getText(type == kRaceUnlockOver ? "Common.Finished" : "Common.Start");
}

TextSizes RaceUnlockAlert::getStartFontSize() const {
    if (type == kRaceUnlockOver) {
        return {92.96f, {{Russian, 66.4f}, {{Portuguese, Spanish, Vietnamese, Turkish}, 79.68f},
                         {{SimpleChinese, Japanese, Korean}, 85.49f}, {TraditionalChinese, 86.32f}, {Italian, 83}}};
    }
    return {95.45f, {{Russian, 91.3f}, {{Portuguese, Indonesian}, 93.79f}, {Spanish, 88.81f},
                     {{SimpleChinese, Japanese, Korean, Vietnamese}, 85.49f}, {TraditionalChinese, 86.32f},
                     {French, 81.34f}}};
}

float RaceUnlockAlert::getHintMaxLineWidth() {
    switch (getRace()->getRaceChallengeType()) {
        case kRaceAirship: return px(1500);
        case kRaceMotor: return px(1450);
        default: return px(1375);
    }
}

float RaceUnlockAlert::getHintLineSpacing() {
    return px(LMLanguageManager::currentGameLanguage() == SimpleChinese ? 10 : -6);
}

float RaceUnlockAlert::getHintPosY() { return px(isAirship() ? 232 : 238); }

float RaceUnlockAlert::getStartPosY() { return px(isAirship() ? 20 : 30); }

// Buttons

void RaceUnlockAlert::startAction(Ref*) { press(kPressedStart); }

void RaceUnlockAlert::closeAction(Ref*) { press(kPressedClose); }

void RaceUnlockAlert::press(PressedButton button) {
    if (isShowing || isDismissing) return;
    pressedButton = button;
    SoundManager::playButtonEffect();
    if (type == kRaceUnlockOver) getRace()->checkClose();
    closeSilently();
}

// Time

void RaceUnlockAlert::startUpdateTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateTime(dt); });
}

void RaceUnlockAlert::stopUpdateTime() { unschedule(kTick); }

void RaceUnlockAlert::updateTime(float) {
    const double end = getRace()->getEndDate();
    countdown->setEndDateAndUpdate(end);
    if (Clock::now() <= end) return startUpdateTime();
    stopUpdateTime();
    if (type == kRaceUnlockOver) return;
    type = kRaceUnlockOver;

    // The size has to be set before the text: setting it looks the text up again by its old key.
    hintLabel->setLanguageFitFontSize(getHintFontSize().createNumber());
    hintLabel->setString(getHintString());
    hintLabel->setMaxLineWidth(getHintMaxLineWidth());
    hintLabel->setLineSpacing(getHintLineSpacing());
    hintLabel->setY(getHintPosY());
    startLabel->setLanguageFitFontSize(getStartFontSize().createNumber());
    startLabel->setString(getStartString());
}
