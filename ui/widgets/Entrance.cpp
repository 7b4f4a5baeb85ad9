#include "ui/widgets/Entrance.h"

#include "engine/actions/Actions.h"
#include "engine/scene/Node.h"

using namespace engine;

void Entrance::start(Node* part, float delay, TimedAction* action) {
    part->stopActions();
    part->run(Sequence::create({Delay::create(delay), action}));
}

void Entrance::slideIn(Node* part, Vec2 position, const Vec2& offset, float delay, float seconds) {
    if (!part) return;
    part->setPosition(position + offset);
    part->setOpacity(0);
    start(part, delay, Together::create({Ease::create(MoveTo::create(seconds, position), Easing::backOut),
                                         FadeTo::create(seconds, 255)}));
}

void Entrance::slideOut(Node* part, Vec2 position, const Vec2& offset, float delay, float seconds) {
    if (!part) return;
    part->setPosition(position);
    part->setOpacity(255);
    start(part, delay, Together::create({Ease::create(MoveTo::create(seconds, position + offset), Easing::backIn),
                                         FadeTo::create(seconds, 0)}));
}

void Entrance::fadeIn(Node* part, float delay, float seconds) {
    if (!part) return;
    part->setOpacity(0);
    start(part, delay, FadeTo::create(seconds, 255));
}

void Entrance::fadeOut(Node* part, float delay, float seconds) {
    if (part) start(part, delay, FadeTo::create(seconds, 0));
}
