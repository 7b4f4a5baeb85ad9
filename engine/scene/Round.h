#pragma once

#include <cstdint>

namespace engine {

// Counts the rounds in which the engine calls back: two in each frame, first for actions, then for `update` and
// scheduled functions. What starts or resumes during a round waits for the next one of its kind, so nothing ever runs
// inside the call that starts it.
class Round {
public:
    static void begin() { ++number; }
    static int64_t getNumber() { return number; }

private:
    static inline int64_t number = 0;
};

}  // namespace engine
