#include "engine/platform/InputQueue.h"

#include <mutex>
#include <utility>
#include <vector>

namespace engine {

namespace {
constexpr int kNoTouch = -1;

struct Input {
    std::function<void(InputQueue::Receiver&)> deliver;
    int movedTouch = kNoTouch;                      // the touch that moved, if this is a move
};

struct Waiting {
    std::mutex mutex;
    std::vector<Input> inputs;
};

// Never destroyed: other threads may still add when the process ends.
Waiting& waiting() {
    static auto* shared = new Waiting;
    return *shared;
}

void add(std::function<void(InputQueue::Receiver&)> deliver) {
    std::lock_guard lock(waiting().mutex);
    waiting().inputs.push_back({std::move(deliver)});
}

// The touch's latest move if only moves have arrived since, else null.
Input* findWaitingMove(std::vector<Input>& inputs, int touch) {
    for (auto input = inputs.rbegin(); input != inputs.rend() && input->movedTouch != kNoTouch; ++input) {
        if (input->movedTouch == touch) return &*input;
    }
    return nullptr;
}
}  // namespace

void InputQueue::touch(Phase phase, int id, const Vec2& point) {
    const auto deliver = [=](Receiver& receiver) { receiver.onTouch(phase, id, point); };
    if (phase != Phase::Moved) return add(deliver);

    std::lock_guard lock(waiting().mutex);
    Input* move = findWaitingMove(waiting().inputs, id);
    if (move) move->deliver = deliver;
    else waiting().inputs.push_back({deliver, id});
}

void InputQueue::key(KeyCode code, bool pressed) {
    add([=](Receiver& receiver) { receiver.onKey(code, pressed); });
}

void InputQueue::text(const std::string& typed) {
    add([=](Receiver& receiver) { receiver.onText(typed); });
}

void InputQueue::call(std::function<void()> function) {
    if (function) add([function = std::move(function)](Receiver&) { function(); });
}

void InputQueue::deliver(Receiver& receiver) {
    std::vector<Input> inputs;
    {
        std::lock_guard lock(waiting().mutex);
        inputs.swap(waiting().inputs);
    }
    for (const Input& input : inputs) input.deliver(receiver);
}

}  // namespace engine
