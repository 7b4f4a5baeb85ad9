#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/platform/KeyCode.h"

namespace engine {

// Touches, keys, typed text and function calls from other threads wait here for the next frame, in order of arrival.
// Any thread may add some. The window adds the player's input; tests add their own.
class InputQueue {
public:
    enum class Phase { Began, Moved, Ended, Cancelled };

    // The point is in world coordinates; a single finger or the mouse is touch 0. Moves of one touch that wait together
    // become one, with the last point.
    static void touch(Phase phase, int id, const Vec2& point);
    static void key(KeyCode code, bool pressed);
    static void text(const std::string& typed);
    static void call(std::function<void()> function);

    // Takes the input and hands it on to the scene.
    class Receiver {
    public:
        virtual ~Receiver() = default;
        virtual void onTouch(Phase phase, int id, const Vec2& point) = 0;
        virtual void onKey(KeyCode code, bool pressed) = 0;
        virtual void onText(const std::string& typed) = 0;
    };

    // Called once a frame: hands over what has arrived so far, in order, and runs the functions given to `call`. What
    // arrives meanwhile waits for the next frame.
    static void deliver(Receiver& receiver);
};

}  // namespace engine
