#include "ui/widgets/ScaleMenuItem.h"

#include "engine/actions/Actions.h"

using namespace engine;

// Tags of the actions that the button runs on itself.
enum { kPressTag = 100, kIdleTag = 101, kRemindTag = 102 };

ScaleMenuItem* ScaleMenuItem::create(Node* normal, Node* selected, const Callback& callback, bool idle) {
    return createRef<ScaleMenuItem>(normal, selected, callback, idle);
}

ScaleMenuItem* ScaleMenuItem::create(Node* normal, Node* selected, Node* disabled, const Callback& callback, bool idle) {
    return createRef<ScaleMenuItem>(normal, selected, disabled, callback, idle);
}

bool ScaleMenuItem::init(Node* normal, Node* selected, const Callback& callback, bool breathes) {
    return init(normal, selected, nullptr, callback, breathes);
}

bool ScaleMenuItem::init(Node* normal, Node* selected, Node* disabled, const Callback& callback, bool breathes) {
    if (!initWithPictures(normal, selected, disabled, callback)) return false;
    originScale = 1;
    idle = breathes;
    setEnteredCallback([this] { runIdleAction(); });
    return true;
}

void ScaleMenuItem::setOriginScale(float scale) { originScale = scale; }

void ScaleMenuItem::onPress() {
    if (!isEnabled()) return;
    SpriteMenuItem::onPress();
    runPressAction(ScaleTo::create(0.2f, originScale * 0.88f));
}

void ScaleMenuItem::onRelease() {
    if (!isEnabled()) return;
    SpriteMenuItem::onRelease();
    runPressAction(Sequence::create({Ease::create(ScaleTo::create(0.15f, originScale * 1.1f), Easing::sineOut),
                                     Ease::create(ScaleTo::create(0.15f, originScale), Easing::sineIn)}));
}

void ScaleMenuItem::runPressAction(TimedAction* change) {
    stopAction(kPressTag);
    stopAction(kIdleTag);
    run(Sequence::create({change, Call::create([this] { runIdleAction(); })}))->setTag(kPressTag);
}

// Brings the button to its resting size at once, before the tap is reported.
void ScaleMenuItem::onActivate() {
    if (!isEnabled()) return;
    stopAction(kPressTag);
    setScale(originScale);
    SpriteMenuItem::onActivate();
}

// A button that is disabled while it is pressed isn't told of the release, so it gets its resting size here.
void ScaleMenuItem::setEnabled(bool on) {
    if (!on && isPressed()) {
        stopAction(kPressTag);
        stopAction(kIdleTag);
        setScale(originScale);
    }
    SpriteMenuItem::setEnabled(on);
}

void ScaleMenuItem::runIdleAction() {
    if (!idle || !isEnabled() || findAction(kIdleTag)) return;
    const float size = originScale * (isPressed() ? 0.8f : 1);
    auto* breath = Sequence::create({Ease::create(ScaleTo::create(0.6f, size * 1.05f), Easing::sineIn),
                                     Ease::create(ScaleTo::create(0.9f, size * 0.95f), Easing::sineOut)});
    run(Forever::create(breath))->setTag(kIdleTag);
}

void ScaleMenuItem::stopIdleAction() {
    if (!idle) return;
    stopAction(kIdleTag);
    setScale(originScale);
}

void ScaleMenuItem::runRemindAction() {
    if (isPressed() || findAction(kRemindTag)) return;
    const struct { float seconds, x, y; } kSteps[] = {
        {0.2f, 0.85f, 1.15f}, {0.175f, 1.125f, 0.875f}, {0.15f, 0.9f, 1.1f}, {0.15f, 1.075f, 0.925f},
        {0.125f, 0.95f, 1.05f}, {0.125f, 1.025f, 0.975f}, {0.1f, 1, 1},
    };
    Vector<TimedAction*> wobble;
    wobble.add(Delay::create(2));
    for (const auto& [seconds, x, y] : kSteps) wobble.add(ScaleTo::create(seconds, originScale * x, originScale * y));
    run(Sequence::create(wobble))->setTag(kRemindTag);
}

void ScaleMenuItem::stopRemindAction() {
    stopAction(kRemindTag);
    setScale(originScale);
}
