#include "race/screen/RaceChallengeMotorAlert.h"

#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;

static const RaceAlertLayout& getLayout() {
    static const RaceAlertLayout layout{
        .folder = "RaceChallengeAlert/Motor/",
        .frontBackdrop = "AlertBG/RaceChallengeAlertBG5.webp",
        .backBackdrop = "AlertBG/RaceChallengeAlertBG4.webp",
        .backdropY = -290,
        .neededHalfWidth = 1350,
        .startFromMiddle = -503, .finishFromMiddle = 660, .finishedFromMiddle = 795,
        .closeButton = {1721, 1230}, .helpButton = {202, 1230},
        .clock = {863, 1139}, .time = {978, 1139},
        .timeLook = {{250, 250, 252}, {8, 98, 200}, 4},
        .titleKey = "RaceChallengeText.MotorTitle", .titleSizes = 99,
        .titleLook = {{255, 255, 255}, {7, 88, 168}, 5}, .titleY = 1245,
        .racingKey = "RaceChallengeText.Beat", .racingSizes = 40,
        .hintWidth = 1140, .hintSpacing = -10, .hintY = 1050,
        .marker = "RaceChallengeAlert/Motor/arrow.png",
        .startMarker = {316, 1032}, .finishMarker = {1616, 1032},
        .markerTextSize = 30, .markerText = {68, 48}, .markerLook = {{255, 255, 255}, {134, 34, 18}, 3},
        .rowsFromMiddle = true, .rows = {227, 60, -101, -274, -450},
        .frameFromMiddle = -772.5f,
        .boxFromMiddle = 790, .boxes = {RaceChallengeBox::BoxType::MotorGold},
        .girl = {-162, 556}, .machine = {2219, 340},
        .buttonTextRise = 12,
    };
    return layout;
}

RaceChallengeMotorAlert::RaceChallengeMotorAlert(RaceRound* round)
    : RaceChallengeLanesAlert("AlertBG/RaceChallengeAlertBG3.webp", round, getLayout()) {}

RaceChallengeMotorAlert* RaceChallengeMotorAlert::create() {
    RaceRound* round = DataManager::currentUser()->getRaceChallenge()->getRaceRound();
    if (!round) return nullptr;
    auto* alert = new RaceChallengeMotorAlert(round);
    return finishCreate(alert, alert->init());
}

// The chests stand a little lower than the scooters, on the ground.
float RaceChallengeMotorAlert::getBoxPositionY(int track) {
    return containerNode->getContentSize().height / 2 + px(392 - 170.0f * track);
}

float RaceChallengeMotorAlert::runMarkerStartAction(Node* marker, float delay) {
    auto* entrance = Sequence::create(
        {Delay::create(delay), hideAndRise(marker, 0.16f),
         Ease::create(MoveBy::create(0.17f, px(0, -7)), Easing::sineInOut)});
    marker->run(entrance);
    return entrance->getDuration();
}
