#include "engine/scene/Application.h"

#include <algorithm>
#include <chrono>
#include <functional>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/platform/GameThread.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {
std::vector<std::function<void()>> betweenFrames;

constexpr double kLongestStep = 0.1;                // seconds; a longer frame counts only as this much
constexpr double kSleepPrecision = 0.002;           // seconds
constexpr std::chrono::milliseconds kBackgroundPollInterval(20);    // between two polls of the window

double seconds() { return Clock::monotonic() / 1e9; }

// Measures how long each frame takes, and waits until the next one is due.
class FrameClock {
public:
    // The next frame lasts one interval, whatever happened before it.
    void restart() { last = seconds() - Director::getFrameInterval(); }

    float next() {
        const double now = seconds();
        const double passed = std::clamp(now - last, 0.0, kLongestStep);
        last = now;
        return static_cast<float>(passed);
    }

    // Does nothing when the next frame is already due, as it usually is after waiting for the screen's refresh.
    void waitForNext() const {
        const double left = last + Director::getFrameInterval() - seconds();
        if (left > kSleepPrecision) std::this_thread::sleep_for(std::chrono::duration<double>(left - kSleepPrecision / 2));
    }

private:
    double last = 0;
};

void handleSignals(Application& application, Window& window, FrameClock& clock) {
    for (auto signal = window.poll(); signal != Window::Signal::None; signal = window.poll()) {
        switch (signal) {
            case Window::Signal::Background: application.onBackground(); break;
            case Window::Signal::Foreground:
                application.onForeground();
                clock.restart();
                break;
            case Window::Signal::ContextLost: Renderer::renewContext(); break;
            case Window::Signal::Quit:
                application.onBackground();         // closing the window must save all progress, too
                return Director::end();
            case Window::Signal::None: break;
        }
    }
}
}  // namespace

void Application::onBackground() {}

void Application::onForeground() {}

void Application::callBetweenFrames(std::function<void()> function) { betweenFrames.push_back(std::move(function)); }

int Application::run() {
    GameThread::enter();
    if (!onLaunch()) return 1;
    Window* window = Window::getCurrent();
    if (!window) return 1;

    const bool followsClock = Window::getMode() == Window::Mode::Screen;
    Director::startLoop();          // a game that ended in the background may start again in the same process
    FrameClock clock;
    clock.restart();
    while (true) {
        handleSignals(*this, *window, clock);
        if (Director::hasEnded()) return 0;
        if (!Director::isLoopRunning()) {
            clock.restart();
            std::this_thread::sleep_for(kBackgroundPollInterval);
            continue;
        }
        const Scene* scene = Director::getScene();
        Director::step(followsClock ? clock.next() : static_cast<float>(Director::getFrameInterval()));
        if (Director::getScene() != scene) clock.restart();
        for (const auto& function : std::exchange(betweenFrames, {})) function();
        if (followsClock) clock.waitForNext();
    }
}

}  // namespace engine
