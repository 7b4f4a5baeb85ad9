#pragma once

#include <map>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "engine/platform/InputQueue.h"

namespace engine {

class Layer;
class Touch;

// Hands touches, keys and typed text to the layers of the running scene. A layer whose `onTouchBegan` gave true holds
// the touch: it gets all later events of it.
class InputDispatcher : public InputQueue::Receiver {
public:
    static InputDispatcher& getInstance();

    void onTouch(InputQueue::Phase phase, int id, const Vec2& point) override;
    void onKey(KeyCode code, bool pressed) override;
    void onText(const std::string& typed) override;

    // The layer gets no more events of the touches that it holds.
    void forgetTouchesOf(Layer* layer);

    // Called when a transition begins: takes all touches from their layers and calls `onTouchesForgotten` there.
    void forgetAllTouches();

private:
    struct Held {
        RefPtr<Touch> touch;
        Vector<Layer*> layers;
    };

    void beginTouch(int id, const Vec2& point);
    static void forget(Held& held);

    std::map<int, Held> heldTouches;                // by id
};

}  // namespace engine
