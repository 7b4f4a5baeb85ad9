#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

namespace lumaro2d {

// The movements that dialogs and the buttons of all screens share; the caller runs them on its node.
class LMActionCommon {
public:
    // Let the content of a dialog appear and disappear. `scale` is its scale at rest, also in the functions below.
    static engine::TimedAction* scaleUp(float scale);
    static engine::TimedAction* scaleDown(float scale);

    // Slide a button at an edge of the window from where it is to `position`, or out of the window. `factor` is the
    // scale of the button: a larger button has to move farther.
    static engine::TimedAction* showTopButton(const engine::Vec2& position);
    static engine::TimedAction* hideTopButton(const engine::Vec2& position, float factor);
    static engine::TimedAction* showLeftButton(const engine::Vec2& position);
    static engine::TimedAction* hideLeftButton(const engine::Vec2& position, float factor);
    static engine::TimedAction* showRightButton(const engine::Vec2& position);
    static engine::TimedAction* hideRightButton(const engine::Vec2& position, float factor);
    static engine::TimedAction* showBotButton(const engine::Vec2& position);
    static engine::TimedAction* hideBotButton(const engine::Vec2& position, float factor);

    // Let the button of a slot, a place for furniture, appear and disappear.
    static engine::TimedAction* showSlotButton(float scale);
    static engine::TimedAction* hideSlotButton(float scale);

    static engine::TimedAction* popUp(float scale);
    static engine::TimedAction* hop(const engine::Vec2& offset, float height);      // the hop of a prize box that opens
    static engine::Action* buttonStandby();         // grows a little taller and back until it is stopped
};

}  // namespace lumaro2d
