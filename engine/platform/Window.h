#pragma once

#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace engine {

class Image;
class SdlWindow;

// The only window of the game, or its replacement where there is no screen. It converts between design points, in
// which the game is laid out, and the device's pixels. It is made once and stays open until the game ends.
class Window : public Ref {
public:
    // Offscreen draws the same pictures without a display; NoGraphics draws nothing.
    enum class Mode { Screen, Offscreen, NoGraphics };

    // Settings for the next `create`; by default Screen and 1280 x 720 pixels.
    static void choose(Mode mode, const Size& frameSize);

    // Makes the window with its GL context; null when that fails. Called again, it returns the same window, changed to
    // what was chosen since.
    static Window* create(const std::string& title);

    // Null before `create`.
    static Window* getCurrent();

    // Called on the thread that made the window, when that thread ends with the game. The next start in the same
    // process makes a new window.
    static void close();

    // Device pixels; landscape when width > height.
    Size getFrameSize() const;
    void setFrameSize(const Size& pixels);          // for tests; the design size stays

    // Sets the size of the design area, in points. All of it is visible, centred, with the same scale in both
    // directions. By default it has the frame's shape and is 480 points high, but at least 640 and at most 1152 wide.
    void setDesignSize(const Size& points);

    Rect getVisibleRect() const;                    // design points
    Rect getViewport() const;                       // pixels, y from the bottom
    float getScaleX() const;                        // pixels per design point
    float getScaleY() const;

    // While the scissor is enabled, nothing is drawn outside its rectangle.
    bool isScissorEnabled() const;
    void setScissorEnabled(bool on);
    Rect getScissor() const;                        // world points
    void setScissor(const Rect& points);
    void setScissorInPixels(int x, int y, int width, int height);   // for drawing to a texture

    // A picture of the last frame; null without graphics.
    Image* capture() const;

    // From here on for the engine's own use.

    // The window's mode; before `create`, the one that was chosen.
    static Mode getMode();

    // The number of the current GL context; 0 without graphics. What was uploaded under another number is gone.
    static int getContextNumber();
    void renewContext();

    // Shows the frame. A screen doesn't keep its pixels, so `capture` there calls `redraw` to draw the frame again.
    void present(void (*redraw)());

    // Shows or hides the device's keyboard. Typed text comes through `InputQueue::text`.
    void setKeyboardVisible(bool on);

    // Moves the platform's events into `InputQueue`. Stops at the first event that concerns the whole program and
    // returns it; None when no event is left.
    enum class Signal { None, Background, Foreground, ContextLost, Quit };
    Signal poll();

    // The world point under a pixel of the frame, y from the top.
    Vec2 toWorld(const Vec2& pixel) const;

    ~Window() override;

private:
    Window();

    bool apply(Mode mode, const Size& frameSize, const std::string& title);

    Mode mode = Mode::NoGraphics;
    Size frameSize, designSize;
    Rect scissor;
    bool scissorEnabled = false;
    void (*redraw)() = nullptr;
    std::unique_ptr<SdlWindow> platform;            // null until graphics are first needed
};

}  // namespace engine
