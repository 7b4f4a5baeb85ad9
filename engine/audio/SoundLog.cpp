#include "engine/audio/SoundLog.h"

#include <deque>

#include "engine/base/Value.h"

namespace engine {

namespace {
constexpr size_t kMaxLines = 1000;          // older lines are dropped, since only tests call `take`

std::deque<std::string>& lines() {
    static auto* shared = new std::deque<std::string>;
    return *shared;
}
}  // namespace

std::vector<std::string> SoundLog::take() {
    const std::vector<std::string> taken(lines().begin(), lines().end());
    lines().clear();
    return taken;
}

void SoundLog::add(const std::string& line) {
    if (lines().size() == kMaxLines) lines().pop_front();
    lines().push_back(line);
}

void SoundLog::addStart(const std::string& player, const std::string& file, bool loop, float volume) {
    std::string number = Value(volume).asString();
    if (number.find('.') == std::string::npos) number += ".0";
    add(player + " " + file + (loop ? " loop " : " once ") + number);
}

}  // namespace engine
