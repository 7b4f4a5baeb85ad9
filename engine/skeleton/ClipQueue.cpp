#include "engine/skeleton/ClipQueue.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
// A round counts as ended when only this fraction of it is missing: the times of frames rarely add up to its exact
// length.
constexpr double kTolerance = 1e-4;

// The most rounds that one frame reports. Only a broken loop is so short that there are more.
constexpr double kMaxRounds = 100;
}  // namespace

void ClipQueue::play(const Entry& entry) {
    waiting.clear();
    begin(entry);
}

void ClipQueue::queue(const Entry& entry) {
    const bool isFirst = !playing.clip && waiting.empty();
    if (isFirst && entry.delay <= 0) return begin(entry);
    if (isFirst) elapsed = 0;
    waiting.push_back(entry);
}

void ClipQueue::begin(const Entry& entry) {
    playing = entry;
    elapsed = reported = 0;
    ++startCount;
}

std::vector<std::string> ClipQueue::advance(float seconds) {
    std::vector<std::string> ended;
    double target = elapsed + seconds;
    while (!waiting.empty() && getNextStart() <= target) {
        const double start = getNextStart();
        elapsed = start;
        reportRounds(ended);
        const Entry next = waiting.front();
        waiting.pop_front();
        begin(next);
        target -= start;
    }
    elapsed = target;
    reportRounds(ended);
    return ended;
}

float ClipQueue::getTime() const {
    const double length = playing.clip ? playing.clip->length : 0;
    return static_cast<float>(playing.loop && length > 0 ? std::fmod(elapsed, length) : std::min(elapsed, length));
}

// How often the clip has ended. A clip without a length has ended at once.
double ClipQueue::countRounds() const {
    if (!playing.clip) return 0;
    const double length = playing.clip->length;
    const double rounds = length > 0 ? std::floor(elapsed / length + kTolerance) : 1;
    return playing.loop ? rounds : std::min(rounds, 1.0);
}

double ClipQueue::getNextStart() const {
    const float delay = waiting.front().delay;
    if (delay > 0 || !playing.clip) return std::max<double>(delay, elapsed);
    return std::max((playing.loop ? countRounds() + 1 : 1) * playing.clip->length, elapsed);
}

void ClipQueue::reportRounds(std::vector<std::string>& ended) {
    const double rounds = countRounds();
    ended.insert(ended.end(), static_cast<size_t>(std::min(rounds - reported, kMaxRounds)), playing.name);
    reported = rounds;
}

}  // namespace engine
