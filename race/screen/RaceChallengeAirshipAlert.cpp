#include "race/screen/RaceChallengeAirshipAlert.h"

#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static const RaceAlertLayout& getLayout() {
    static const RaceAlertLayout layout{
        .folder = "RaceChallengeAlert/Airship/",
        .frontBackdrop = "AlertBG/RaceChallengeAlertBG2.webp",
        .backBackdrop = "",
        .backdropY = -280,
        .neededHalfWidth = 1410,
        .startFromMiddle = -565, .finishFromMiddle = 478, .finishedFromMiddle = 773,
        .closeButton = {1728, 1166}, .helpButton = {160, 1166},
        .clock = {845, 1139}, .time = {960, 1139},
        .timeLook = {{250, 250, 252}, {62, 32, 197}, 4},
        .titleKey = "RaceChallengeText.AirshipTitle",
        .titleSizes = {94, {{{Italian, Japanese}, 90}, {German, 85}, {{French, Vietnamese, Turkish}, 80}, {Russian, 65},
                            {{Spanish, Portuguese}, 70}}},
        .titleLook = {{255, 255, 255}, {92, 41, 217}, 4, {43, 45, 165}, 10}, .titleY = 1250,
        .racingKey = "RaceChallengeText.First",
        .racingSizes = {64, {{Portuguese, 60}, {{Spanish, German, Italian, French}, 56},
                             {{SimpleChinese, TraditionalChinese, Korean, Vietnamese, Russian, Japanese, Thai}, 50}}},
        .hintWidth = 1068, .hintSpacing = 0, .hintY = 1056,
        .marker = "RaceChallengeAlert/Airship/star.png",
        .startMarker = {310, 1027}, .finishMarker = {1552, 1027},
        .markerTextSize = 40, .markerText = {0, 85}, .markerLook = {{255, 255, 255}, {174, 87, 7}, 4},
        .rowsFromMiddle = false, .rows = {890, 724, 557, 390, 222},
        .frameFromMiddle = -775.5f,
        .boxFromMiddle = 756,
        .boxes = {RaceChallengeBox::BoxType::AirshipGold, RaceChallengeBox::BoxType::AirshipSilver,
                  RaceChallengeBox::BoxType::AirshipBronze},
        .girl = {-204, 496}, .machine = {2128, 356},
        .buttonTextRise = 14,
    };
    return layout;
}

RaceChallengeAirshipAlert::RaceChallengeAirshipAlert(RaceRound* round)
    : RaceChallengeLanesAlert("AlertBG/RaceChallengeAlertBG1.webp", round, getLayout()) {}

RaceChallengeAirshipAlert* RaceChallengeAirshipAlert::create() {
    RaceRound* round = DataManager::currentUser()->getRaceChallenge()->getRaceRound();
    if (!round) return nullptr;
    auto* alert = new RaceChallengeAirshipAlert(round);
    return finishCreate(alert, alert->init());
}

float RaceChallengeAirshipAlert::runMarkerStartAction(Node* marker, float delay) {
    const auto sway = [](float seconds, float rise) {
        return Ease::create(MoveBy::create(seconds, px(0, rise)), Easing::sineInOut);
    };
    auto* entrance = Sequence::create({Delay::create(delay), hideAndRise(marker, 0.27f), sway(0.26f, -15),
                                       sway(0.33f, 8),
                                       Call::create([marker] { runFlagFloatAction(marker); })});
    marker->run(entrance);
    return entrance->getDuration();
}
