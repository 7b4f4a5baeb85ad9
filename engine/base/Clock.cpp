#include "engine/base/Clock.h"

#include <atomic>
#include <cmath>
#include <ctime>

namespace engine {

namespace {
constexpr int64_t kNanoseconds = 1'000'000'000;

struct Frozen {
    std::atomic<bool> on = false;
    std::atomic<int64_t> now = 0, monotonic = 0, sinceBoot = 0;
};
Frozen frozen;

int64_t read(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return time.tv_sec * kNanoseconds + time.tv_nsec;
}

double toSeconds(int64_t nanoseconds) { return static_cast<double>(nanoseconds) / kNanoseconds; }

int64_t toNanoseconds(double seconds) { return std::llround(seconds * kNanoseconds); }
}  // namespace

double Clock::now() { return toSeconds(frozen.on ? frozen.now.load() : read(CLOCK_REALTIME)); }

int64_t Clock::monotonic() { return frozen.on ? frozen.monotonic.load() : read(CLOCK_MONOTONIC); }

double Clock::sinceBoot() { return toSeconds(frozen.on ? frozen.sinceBoot.load() : read(CLOCK_BOOTTIME)); }

void Clock::freeze(double now) {
    frozen.monotonic = monotonic();
    frozen.sinceBoot = frozen.on ? frozen.sinceBoot.load() : read(CLOCK_BOOTTIME);
    frozen.now = toNanoseconds(now);
    frozen.on = true;
}

void Clock::advance(double seconds) {
    if (!frozen.on) return;
    const int64_t step = toNanoseconds(seconds);
    frozen.now += step;
    frozen.monotonic += step;
    frozen.sinceBoot += step;
}

void Clock::unfreeze() { frozen.on = false; }

bool Clock::isFrozen() { return frozen.on; }

}  // namespace engine
