#include "engine/platform/InputQueue.h"

#include <mutex>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

namespace {
struct Touched {
    InputQueue::Phase phase;
    int id;
    Vec2 point;
};
struct Pressed {
    KeyCode code;
    bool pressed;
};
using Typed = std::string;
using Called = std::function<void()>;
using Input = std::variant<Touched, Pressed, Typed, Called>;

struct Waiting {
    std::mutex mutex;
    std::vector<Input> inputs;
};

// Never destroyed: other threads may still add when the process ends.
Waiting& waiting() {
    static auto* shared = new Waiting;
    return *shared;
}

void add(Input input) {
    std::lock_guard lock(waiting().mutex);
    waiting().inputs.push_back(std::move(input));
}

// The last input when nothing but moves came since this touch moved; else null.
Touched* findWaitingMove(std::vector<Input>& inputs, int id) {
    for (auto input = inputs.rbegin(); input != inputs.rend(); ++input) {
        auto* touched = std::get_if<Touched>(&*input);
        if (!touched || touched->phase != InputQueue::Phase::Moved) return nullptr;
        if (touched->id == id) return touched;
    }
    return nullptr;
}

void deliverOne(Input& input, InputQueue::Receiver& receiver) {
    if (auto* touched = std::get_if<Touched>(&input)) receiver.onTouch(touched->phase, touched->id, touched->point);
    else if (auto* pressed = std::get_if<Pressed>(&input)) receiver.onKey(pressed->code, pressed->pressed);
    else if (auto* typed = std::get_if<Typed>(&input)) receiver.onText(*typed);
    else if (auto& called = std::get<Called>(input)) called();
}
}  // namespace

void InputQueue::touch(Phase phase, int id, const Vec2& point) {
    std::lock_guard lock(waiting().mutex);
    auto& inputs = waiting().inputs;
    Touched* move = phase == Phase::Moved ? findWaitingMove(inputs, id) : nullptr;
    if (move) move->point = point;
    else inputs.push_back(Touched{phase, id, point});
}

void InputQueue::key(KeyCode code, bool pressed) { add(Pressed{code, pressed}); }

void InputQueue::text(const std::string& typed) { add(typed); }

void InputQueue::call(std::function<void()> function) { add(std::move(function)); }

void InputQueue::deliver(Receiver& receiver) {
    std::vector<Input> inputs;
    {
        std::lock_guard lock(waiting().mutex);
        inputs.swap(waiting().inputs);
    }
    for (Input& input : inputs) deliverOne(input, receiver);
}

}  // namespace engine
