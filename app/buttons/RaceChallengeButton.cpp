#include "app/buttons/RaceChallengeButton.h"

RaceChallengeButton* RaceChallengeButton::create(const Callback&) { return nullptr; }

engine::Vec2 RaceChallengeButton::getWorldIconPosition() const { return {}; }

void RaceChallengeButton::playHitAnim() {}

void RaceChallengeButton::playFallDownAnim() {}
