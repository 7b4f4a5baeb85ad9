#include "ui/toolkit/LMLayerBase.h"

#include <utility>

#include "engine/actions/Actions.h"
#include "engine/scene/Event.h"

using namespace engine;

namespace lumaro2d {

void LMLayerBase::enableKeyboard() { setKeyboardEnabled(true); }

void LMLayerBase::disableKeyboard() { setKeyboardEnabled(false); }

void LMLayerBase::onKeyPressed(KeyCode, Event*) {}

void LMLayerBase::onKeyReleased(KeyCode key, Event* event) {
    if (key != KeyCode::Back || event->getKind() != Event::Kind::Key || event->isStopped()) return;
    if (isVisibleInTree() && onKeyBackAction()) event->stop();
}

bool LMLayerBase::onKeyBackAction() { return false; }

void LMLayerBase::callAfter(float seconds, std::function<void()> function) {
    run(Sequence::create({Delay::create(seconds), Call::create(std::move(function))}));
}

}  // namespace lumaro2d
