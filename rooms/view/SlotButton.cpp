#include "rooms/view/SlotButton.h"

#include "engine/actions/Actions.h"
#include "ui/toolkit/LMActionCommon.h"

using namespace engine;
using lumaro2d::LMActionCommon;

SlotButton* SlotButton::create(Node* normal, Node* selected, const Callback& callback) {
    return createRef<SlotButton>(normal, selected, callback, false);
}

void SlotButton::show(bool animated) {
    if (shown) return;
    shown = true;
    stopActions();
    setVisible(true);
    setScale(animated ? 0.7f : originScale);
    setOpacity(animated ? 0 : 255);
    if (animated) run(LMActionCommon::showSlotButton(originScale));
}

void SlotButton::hide(bool animated) {
    if (!shown) return;
    shown = false;
    stopActions();
    if (animated) run(Sequence::create({LMActionCommon::hideSlotButton(originScale), Hide::create()}));
    else setVisible(false);
}
