#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

namespace lumaro2d {

// The movements that dialogs and the buttons of all screens share; the caller runs them on its node.
class LMActionCommon {
public:
    // A dialog's content comes and goes. `scale` is its scale at rest, also in the functions below.
    static engine::TimedAction* scaleUp(float scale);
    static engine::TimedAction* scaleDown(float scale);

    // Buttons along an edge of the window slide to their resting place from wherever they are, and out of the window.
    // `factor` lengthens the way out; it is the scale of the buttons.
    static engine::TimedAction* showTopButton(const engine::Vec2& place);
    static engine::TimedAction* hideTopButton(const engine::Vec2& place, float factor);
    static engine::TimedAction* showLeftButton(const engine::Vec2& place);
    static engine::TimedAction* hideLeftButton(const engine::Vec2& place, float factor);
    static engine::TimedAction* showRightButton(const engine::Vec2& place);
    static engine::TimedAction* hideRightButton(const engine::Vec2& place, float factor);
    static engine::TimedAction* showBotButton(const engine::Vec2& place);
    static engine::TimedAction* hideBotButton(const engine::Vec2& place, float factor);

    // The button of a place for furniture.
    static engine::TimedAction* showSlotButton(float scale);
    static engine::TimedAction* hideSlotButton(float scale);

    static engine::TimedAction* popUp(float scale);
    static engine::TimedAction* hop(const engine::Vec2& way, float height);         // the hop of a prize box that opens
    static engine::Action* buttonStandby();         // breathes until it is stopped
};

}  // namespace lumaro2d
