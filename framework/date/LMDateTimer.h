#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

namespace lumaro2d {

// Measures intervals on a clock that only moves forward. It holds an instant and an offset that is added to it.
class LMDateTimer : public engine::Ref {
public:
    static LMDateTimer* now();
    static LMDateTimer* create() { return now(); }
    static LMDateTimer* createWithSecondsSinceNow(double seconds);
    static LMDateTimer* createWithSinceDate(const LMDateTimer* timer, double seconds);  // no timer: since now

    LMDateTimer();
    explicit LMDateTimer(const LMDateTimer* other);         // the other's instant without its offset; no timer: now
    LMDateTimer(const LMDateTimer&) = default;

    void addSeconds(double seconds) { offset += seconds; }
    LMDateTimer& operator+=(double seconds);
    LMDateTimer operator+(double seconds) const;

    // Seconds from the other to this; null stands for now.
    double timeIntervalSinceDate(const LMDateTimer& other) const;
    double timeIntervalSinceDate(const LMDateTimer* other) const;
    double operator-(const LMDateTimer& other) const { return timeIntervalSinceDate(other); }
    double operator-(const LMDateTimer* other) const { return timeIntervalSinceDate(other); }

private:
    int64_t instant;                                        // nanoseconds
    double offset = 0;
};

}  // namespace lumaro2d
