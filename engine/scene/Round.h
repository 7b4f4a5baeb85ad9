#pragma once

#include <cstdint>

namespace engine {

// The rounds in which actions and schedules run, two in each frame. What starts or resumes in a round waits for the
// next one of its kind, so nothing ever runs inside the call that starts it.
class Round {
public:
    static void begin() { ++number; }
    static int64_t getNumber() { return number; }

private:
    static inline int64_t number = 0;
};

}  // namespace engine
