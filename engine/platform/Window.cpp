#include "engine/platform/Window.h"

#include <algorithm>
#include <clocale>
#include <cmath>
#include <utility>
#include <vector>

#include <GLES2/gl2.h>

#include "engine/base/Log.h"
#include "engine/platform/Image.h"
#include "engine/platform/SdlWindow.h"

namespace engine {

namespace {
constexpr float kDesignHeight = 480, kMinDesignWidth = 640, kMaxDesignWidth = 1152;

struct Choice {
    Window::Mode mode = Window::Mode::Screen;
    Size frameSize{1280, 720};
    bool isNew = true;
} choice;

Window* current = nullptr;                          // may stay open until the process ends

// Makes this thread read and write numbers with a decimal point, as our files have them. The host may have set a
// language for the process that has a decimal comma.
void useDecimalPoint() {
    static const locale_t numbers = newlocale(LC_NUMERIC_MASK, "C", duplocale(LC_GLOBAL_LOCALE));
    if (numbers) uselocale(numbers);
}

Size fitDesignSize(const Size& frame) {
    const float width = frame.height > 0 ? kDesignHeight * frame.width / frame.height : 0;
    return {std::clamp(width, kMinDesignWidth, kMaxDesignWidth), kDesignHeight};
}
}  // namespace

Window::Window() = default;
Window::~Window() = default;

void Window::choose(Mode mode, const Size& frameSize) { choice = {mode, frameSize, true}; }

Window* Window::create(const std::string& title) {
    if (current && !choice.isNew) return current;
    useDecimalPoint();
    Window* window = current ? current : new Window;
    if (window->apply(choice.mode, choice.frameSize, title)) {
        choice.isNew = false;
        return current = window;
    }
    if (!current) window->release();
    return nullptr;
}

// When the new mode is without graphics, an earlier GL context stays, unused.
bool Window::apply(Mode newMode, const Size& newFrameSize, const std::string& title) {
    const bool isNew = !platform;
    if (newMode != Mode::NoGraphics) {
        if (!platform) platform = SdlWindow::create(newMode, title, newFrameSize);
        if (!platform) return false;
        if (platform->getMode() != newMode) {
            Log::write("Error: the window can't change between screen and off screen");
            return false;
        }
    }
    mode = newMode;
    // A new window on a screen keeps its size: a phone can't change it, and SDL might then report a wrong size.
    if (mode == Mode::Screen && isNew) frameSize = platform->getPixelSize();
    else setFrameSize(newFrameSize);
    setDesignSize(fitDesignSize(frameSize));
    setScissorEnabled(false);
    return true;
}

Window* Window::getCurrent() { return current; }

void Window::close() {
    if (Window* closed = std::exchange(current, nullptr)) closed->release();
}

Window::Mode Window::getMode() { return current ? current->mode : choice.mode; }

int Window::getContextNumber() {
    return current && current->mode != Mode::NoGraphics ? current->platform->getContextNumber() : 0;
}

void Window::renewContext() {
    if (mode != Mode::NoGraphics) platform->renewContext();
}

Size Window::getFrameSize() const { return frameSize; }

void Window::setFrameSize(const Size& pixels) {
    frameSize = pixels;
    if (mode != Mode::NoGraphics) platform->resize(pixels);
    if (mode == Mode::Screen) frameSize = platform->getPixelSize();     // a screen may give another size
}

void Window::setDesignSize(const Size& points) {
    if (points.width <= 0 || points.height <= 0) return;
    designSize = points;
    setScissor(getVisibleRect());
}

Rect Window::getVisibleRect() const { return {{0, 0}, designSize}; }

Rect Window::getViewport() const {
    const Size shown{designSize.width * getScaleX(), designSize.height * getScaleY()};
    return {{(frameSize.width - shown.width) / 2, (frameSize.height - shown.height) / 2}, shown};
}

float Window::getScaleX() const {
    return std::min(frameSize.width / designSize.width, frameSize.height / designSize.height);
}

float Window::getScaleY() const { return getScaleX(); }

Vec2 Window::toWorld(const Vec2& pixel) const {
    const Vec2 corner = getViewport().origin;
    return Vec2(pixel.x - corner.x, frameSize.height - pixel.y - corner.y) / getScaleX();
}

bool Window::isScissorEnabled() const { return scissorEnabled; }

void Window::setScissorEnabled(bool on) {
    scissorEnabled = on;
    if (!getContextNumber()) return;
    if (on) glEnable(GL_SCISSOR_TEST);
    else glDisable(GL_SCISSOR_TEST);
}

Rect Window::getScissor() const { return scissor; }

void Window::setScissor(const Rect& points) {
    scissor = points;
    const Vec2 corner = getViewport().origin;
    const float scale = getScaleX();
    const int left = std::lround(corner.x + points.origin.x * scale);
    const int bottom = std::lround(corner.y + points.origin.y * scale);
    const int right = std::lround(corner.x + (points.origin.x + points.size.width) * scale);
    const int top = std::lround(corner.y + (points.origin.y + points.size.height) * scale);
    setScissorInPixels(left, bottom, right - left, top - bottom);
}

void Window::setScissorInPixels(int x, int y, int width, int height) {
    if (getContextNumber()) glScissor(x, y, std::max(width, 0), std::max(height, 0));
}

void Window::present(void (*newRedraw)()) {
    redraw = newRedraw;
    if (mode == Mode::Screen) {
        platform->swap();
        return;
    }

    // Nothing waits until the driver has drawn an off-screen frame. Unfinished frames would pile up, with the textures
    // that they use, so the driver has to finish them now and then.
    constexpr int kFramesKept = 60;
    static int frames = 0;
    if (++frames % kFramesKept == 0) glFinish();
}

Image* Window::capture() const {
    if (!getContextNumber()) return nullptr;
    if (mode == Mode::Screen && redraw) redraw();

    const int width = std::lround(frameSize.width), height = std::lround(frameSize.height);
    std::vector<uint8_t> pixels(static_cast<size_t>(width) * height * 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    const size_t row = static_cast<size_t>(width) * 4;
    for (int y = 0; y < height / 2; ++y) {
        std::swap_ranges(pixels.begin() + y * row, pixels.begin() + (y + 1) * row, pixels.end() - (y + 1) * row);
    }
    return Image::create(width, height, std::move(pixels));
}

void Window::setKeyboardVisible(bool on) {
    if (mode == Mode::Screen) platform->setKeyboardVisible(on);
}

Window::Signal Window::poll() {
    if (mode != Mode::Screen) return Signal::None;
    const Signal signal = platform->poll(*this);
    frameSize = platform->getPixelSize();
    return signal;
}

}  // namespace engine
