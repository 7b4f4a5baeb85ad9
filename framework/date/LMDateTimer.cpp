#include "framework/date/LMDateTimer.h"

#include "engine/base/Clock.h"
#include "engine/base/RefPtr.h"

using namespace engine;

namespace lumaro2d {

LMDateTimer* LMDateTimer::now() { return finishCreate(new LMDateTimer(), true); }

LMDateTimer* LMDateTimer::createWithSecondsSinceNow(double seconds) { return createWithSinceDate(nullptr, seconds); }

LMDateTimer* LMDateTimer::createWithSinceDate(const LMDateTimer* timer, double seconds) {
    auto* created = new LMDateTimer(timer);
    created->offset = seconds;
    return finishCreate(created, true);
}

LMDateTimer::LMDateTimer() : LMDateTimer(nullptr) {}

LMDateTimer::LMDateTimer(const LMDateTimer* other) : instant(other ? other->instant : Clock::monotonic()) {}

LMDateTimer& LMDateTimer::operator+=(double seconds) {
    addSeconds(seconds);
    return *this;
}

LMDateTimer LMDateTimer::operator+(double seconds) const {
    LMDateTimer result(*this);
    result.addSeconds(seconds);
    return result;
}

double LMDateTimer::timeIntervalSinceDate(const LMDateTimer& other) const {
    const int64_t microseconds = (instant - other.instant) / 1000;
    return offset + microseconds / 1e6 - other.offset;
}

double LMDateTimer::timeIntervalSinceDate(const LMDateTimer* other) const {
    return timeIntervalSinceDate(other ? *other : LMDateTimer());
}

}  // namespace lumaro2d
