#include "store/jewelstore/StoreCardMotion.h"

#include "engine/actions/Actions.h"
#include "engine/scene/Node.h"

using namespace engine;

static TimedAction* scaleTo(float scale, EaseFunction ease) {
    return Ease::create(ScaleTo::create(0.2f, scale), std::move(ease));
}

void StoreCardMotion::appear(Node* card, float delay) {
    card->stopActions();
    card->setOpacity(0);
    card->setScale(0.2f);
    card->run(Sequence::create({Delay::create(delay),
                                Together::create({FadeTo::create(0.2f, 255), scaleTo(1.05f, Easing::sineOut)}),
                                scaleTo(1, Easing::sineIn)}));
}

TimedAction* StoreCardMotion::createLeaving() {
    return Sequence::create({scaleTo(1.05f, Easing::sineInOut),
                             Together::create({FadeTo::create(0.2f, 0), scaleTo(0.2f, Easing::sineIn)})});
}

float StoreCardMotion::disappear(Node* card, float delay) {
    constexpr float kSeconds = 0.4f;
    card->stopActions();
    card->run(Sequence::create({Delay::create(delay), createLeaving()}));
    return delay + kSeconds;
}
