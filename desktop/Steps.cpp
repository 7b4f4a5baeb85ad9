#include "desktop/Steps.h"

#include <cmath>
#include <cstdio>
#include <fstream>
#include <utility>

#include "desktop/newcomer/Newcomer.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/platform/Window.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scheduler.h"

using namespace engine;

namespace {
constexpr double kFrame = 1.0 / 60;
constexpr double kTapTime = 3 * kFrame;
constexpr double kSettleTime = 3 * kFrame;      // time for the game to draw what a step did

std::string readRest(std::istream& words) {
    std::string rest;
    std::getline(words >> std::ws, rest);
    return rest;
}
}  // namespace

Steps::~Steps() { Scheduler::unschedule(this, "steps"); }

bool Steps::read(const std::string& file) {
    std::ifstream lines(file);
    if (!lines) {
        std::fprintf(stderr, "Can't read %s\n", file.c_str());
        return false;
    }
    nextStepTime = kSettleTime;
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        if (addStep(line)) continue;
        std::fprintf(stderr, "%s, line %d: can't play \"%s\"\n", file.c_str(), number, line.c_str());
        return false;
    }
    return true;
}

bool Steps::addStep(const std::string& line) {
    static const std::pair<const char*, bool (Steps::*)(std::istream&)> kinds[] = {
        {"wait", &Steps::addWait}, {"tap", &Steps::addTap},   {"drag", &Steps::addDrag},
        {"back", &Steps::addBack}, {"type", &Steps::addText}, {"shot", &Steps::addShot},
        {"play", &Steps::addPlay},
    };
    std::istringstream words(line);
    std::string kind;
    if (!(words >> kind) || kind[0] == '#') return true;
    for (const auto& [name, addKind] : kinds) {
        if (kind == name) return (this->*addKind)(words) && (words >> std::ws).eof();      // no word is left over
    }
    return false;
}

bool Steps::addWait(std::istream& words) {
    double seconds = 0;
    if (!(words >> seconds) || seconds < 0) return false;
    nextStepTime += seconds;
    return true;
}

bool Steps::addTap(std::istream& words) {
    Vec2 point;
    if (!(words >> point.x >> point.y)) return false;
    addTouch(InputQueue::Phase::Began, point);
    nextStepTime += kTapTime;
    addTouch(InputQueue::Phase::Ended, point);
    nextStepTime += kSettleTime;
    return true;
}

bool Steps::addDrag(std::istream& words) {
    Vec2 from, to;
    double seconds = 0;
    if (!(words >> from.x >> from.y >> to.x >> to.y >> seconds) || seconds < 0) return false;
    addTouch(InputQueue::Phase::Began, from);
    const int moves = std::max(1, static_cast<int>(std::lround(seconds / kFrame)));
    for (int i = 1; i <= moves; ++i) {
        nextStepTime += kFrame;
        addTouch(InputQueue::Phase::Moved, from + (to - from) * (static_cast<float>(i) / moves));
    }
    addTouch(InputQueue::Phase::Ended, to);
    nextStepTime += kSettleTime;
    return true;
}

bool Steps::addBack(std::istream&) {
    add([] {
        InputQueue::key(KeyCode::Back, true);
        InputQueue::key(KeyCode::Back, false);
    });
    nextStepTime += kSettleTime;
    return true;
}

bool Steps::addText(std::istream& words) {
    const std::string typed = readRest(words);
    if (typed.empty()) return false;
    add([typed] { InputQueue::text(typed); });
    nextStepTime += kSettleTime;
    return true;
}

bool Steps::addShot(std::istream& words) {
    const std::string file = readRest(words);
    if (file.empty()) return false;
    add([this, file] { takePicture(file); });
    return true;
}

void Steps::takePicture(const std::string& file) {
    const RefPtr<Image> image = Window::getCurrent()->capture();
    if (image && image->save(file)) return;
    std::fprintf(stderr, "Can't write %s\n", file.c_str());
    failed = true;
}

bool Steps::addPlay(std::istream& words) {
    int level = 0;
    if (!(words >> level) || level < 1) return false;
    const std::string folder = readRest(words);
    if (!folder.empty() && !Files::createFolder(folder)) {
        std::fprintf(stderr, "Can't create %s\n", folder.c_str());
        return false;
    }
    add([this, level, folder] {
        isNewcomerPlaying = true;
        Application::callBetweenFrames([this, level, folder] {
            Newcomer newcomer;
            int count = 0;
            newcomer.onNews = [&](const std::string& what) {
                char number[16];
                std::snprintf(number, sizeof number, "%03d-", ++count);
                if (!folder.empty()) takePicture(folder + "/" + number + what + ".png");
            };
            failed = !newcomer.playUntilLevel(level) || failed;
            isNewcomerPlaying = false;
        });
    });
    nextStepTime += kSettleTime;
    return true;
}

void Steps::addTouch(InputQueue::Phase phase, const Vec2& point) {
    add([phase, point] { InputQueue::touch(phase, 0, point); });
}

void Steps::add(std::function<void()> action) { moments.push_back({nextStepTime, std::move(action)}); }

void Steps::play(std::function<void()> onDone) {
    done = std::move(onDone);
    Scheduler::schedule(this, "steps", 0, [this](float dt) { advance(dt); });
}

void Steps::advance(float dt) {
    if (isNewcomerPlaying) return;
    elapsed += dt;
    while (!isNewcomerPlaying && next < moments.size() && moments[next].time <= elapsed) moments[next++].action();
    if (isNewcomerPlaying || next < moments.size() || elapsed < nextStepTime) return;
    Scheduler::unschedule(this, "steps");
    if (done) done();
}
