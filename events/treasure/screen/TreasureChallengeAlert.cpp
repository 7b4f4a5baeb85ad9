#include "events/treasure/screen/TreasureChallengeAlert.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"

using namespace engine;

TreasureChallengeAlert::TreasureChallengeAlert()
    : AlertBase("AlertBG/TreasureChallengeAlertBG.webp", {"AlertLayer/TreasureChallenge/TreasureChallengeAlert"}) {}

void TreasureChallengeAlert::build() {
    const float x = middle();
    addPicture("TreasureChallengeAlert/bg.png", {x, px(750)});
    addPicture("TreasureChallengeAlert/top.png", {x, px(1237)})->setAnchor({0.5f, 1});
    addTitle("TreasureChallengeText.Ended", {86}, {x, px(1155)});
    addCloseButton(px(1560, 1115));
    addText("TreasureChallengeText.Reopen", {60}, TextEffect::Brown, {x, px(287)}, {px(1450), px(170)});
    addButton("AlertBase/btn_green.png", "Common.OK", {110}, TextEffect::GreenButton, {x, px(70)}, getCloseCallback());
}
