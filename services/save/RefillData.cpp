#include "services/save/RefillData.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"

using namespace engine;
using namespace lumaro2d;

RefillData::RefillData(const Rules& rules) : rules(rules) {
    real.count = shown.count = rules.maximum;
}

void RefillData::encodeWithCoder(LMCoder* coder) {
    if (real.count != rules.maximum) coder->encodeIntForKey(real.count, "1");
    if (real.refillStart != 0) coder->encodeDoubleForKey(real.refillStart, "2");
    if (real.unlimited.begin != 0) coder->encodeDoubleForKey(real.unlimited.begin, "3");
    if (real.unlimited.end != 0) coder->encodeDoubleForKey(real.unlimited.end, "4");
}

void RefillData::initWithCoder(LMCoder* coder) {
    real.count = coder->decodeIntForKey("1", rules.maximum);
    real.refillStart = coder->decodeDoubleForKey("2");
    real.unlimited.begin = coder->decodeDoubleForKey("3");
    real.unlimited.end = coder->decodeDoubleForKey("4");
}

bool RefillData::isDefaultValue() {
    return real.count == rules.maximum && real.refillStart == 0 && real.unlimited.begin == 0 && real.unlimited.end == 0;
}

// The timer

bool RefillData::update(State& state) const {
    const double now = Clock::now();
    if (state.unlimited.isRunning(now)) return false;
    const State before = state;

    if (state.unlimited.isOver(now)) state.unlimited.clear();
    if (state.count >= rules.maximum) {
        state.refillStart = 0;
    } else if (state.refillStart <= 0) {
        fill(state);
    } else {
        state.refillStart = std::min(state.refillStart, now);      // in case the clock was set back
        const double gained = std::floor((now - state.refillStart) / rules.period);
        if (state.count + gained < rules.maximum) {
            state.count += int(gained);
            state.refillStart += gained * rules.period;
        } else {
            fill(state);
        }
    }
    return state != before;
}

void RefillData::updateReal() {
    if (update(real)) dataChanged();
}

void RefillData::updateTemp() {
    if (isShowingCopy()) update(shown);
}

void RefillData::updateBoth() {
    updateReal();
    updateTemp();
}

void RefillData::fill(State& state) const {
    state.count = rules.maximum;
    state.refillStart = 0;
}

// The real state

bool RefillData::isInUnlimitedReal() {
    const double now = Clock::now();
    if (real.unlimited.isOver(now)) {
        real.unlimited.clear();
        dataChanged();
    }
    return real.unlimited.isRunning(now);
}

bool RefillData::isEmptyReal() { return !isInUnlimitedReal() && real.count < 1; }

bool RefillData::spend() {
    bool allowed = isInUnlimitedReal();
    if (!allowed && real.count >= rules.cost) {
        take(real);
        dataChanged();
        allowed = true;
    }
    if (isShowingCopy() && !isInUnlimitedTemp() && shown.count >= rules.cost) take(shown);
    return allowed;
}

void RefillData::take(State& state) const {
    state.count -= rules.cost;
    if (state.count < rules.maximum && state.refillStart <= 0) state.refillStart = Clock::now();
}

void RefillData::add(State& state, int n, bool overMax) const {
    const int sum = std::max(state.count + n, 0);
    if (overMax) {
        state.count = sum;
    } else if (state.count < rules.maximum) {
        state.count = std::min(sum, rules.maximum);
    }
}

void RefillData::reward(int n, bool overMax, bool display) {
    const int before = real.count;
    add(real, n, overMax);
    if (real.count != before) dataChanged();
    if (display && isShowingCopy()) add(shown, n, overMax);
    updateBoth();
}

void RefillData::rewardUnlimited(double seconds, bool display) {
    if (seconds <= 0) return;
    updateBoth();
    startUnlimited(real, seconds);
    if (display && isShowingCopy()) startUnlimited(shown, seconds);
    dataChanged();
}

void RefillData::startUnlimited(State& state, double seconds) const {
    if (state.count < rules.maximum) fill(state);
    state.unlimited.extend(Clock::now(), seconds);
}

void RefillData::refill(bool display) {
    updateBoth();
    if (real.count < rules.maximum) {
        fill(real);
        dataChanged();
    }
    if (display && isShowingCopy() && shown.count < rules.maximum) fill(shown);
}

// The displayed copy

void RefillData::changeToDisplayTemp() {
    if (isShowingCopy()) return;
    shown = real;
    flying.showCopy();
}

void RefillData::addDisplayRewardTemp(Reward* reward) { flying.add(reward); }

void RefillData::finishDisplayRewardTemp(Reward* reward) {
    if (!reward) return;
    if (isShowingCopy()) {
        if (reward->getID() == rules.unit) {
            rewardTemp(reward->getNum(), (reward->*rules.isOverMax)());
        } else {
            rewardUnlimitedTemp(reward->getNum() * 60.0);
        }
    }
    flying.arrived(reward);
}

void RefillData::finishTempDisplay() { flying.finish(); }

void RefillData::rewardTemp(int n, bool overMax) {
    add(shown, n, overMax);
    updateAfterTempReward();
}

void RefillData::rewardUnlimitedTemp(double seconds) {
    if (seconds <= 0) return;
    updateTemp();
    startUnlimited(shown, seconds);
}

bool RefillData::isInUnlimitedTemp() {
    const double now = Clock::now();
    if (shown.unlimited.isOver(now)) shown.unlimited.clear();
    return shown.unlimited.isRunning(now);
}

bool RefillData::isDisplayInUnlimited() { return isShowingCopy() ? isInUnlimitedTemp() : isInUnlimitedReal(); }
double RefillData::getDisplayUnlimitedTime() const { return display().unlimited.end - Clock::now(); }
double RefillData::getDisplayNextTime() const { return display().refillStart + rules.period - Clock::now(); }
