#pragma once

#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace engine {

class Image;
class SdlWindow;

// The one window of the game, or what stands for it without a screen, and the way from design points to its pixels.
// It is made once and stays open until the game ends.
class Window : public Ref {
public:
    // Offscreen draws the same pictures without a display; NoGraphics draws nothing.
    enum class Mode { Screen, Offscreen, NoGraphics };

    // Settings for the next `create`; at first Screen, 1280 x 720.
    static void choose(Mode mode, const Size& frameSize);

    // Makes the window with its GL context; null when that fails. Called again, it returns the same window, changed to
    // what was chosen since.
    static Window* create(const std::string& title);

    // Null before `create`.
    static Window* getCurrent();

    // Called on the thread that made the window, when that thread ends with the game. The next start in the same
    // process makes another one.
    static void close();

    // Device pixels; landscape when width > height.
    Size getFrameSize() const;
    void setFrameSize(const Size& pixels);          // for tests; the design size stays

    // The whole design area is visible, centred, with one scale for both directions. At first it is 480 points high and
    // as wide as the frame allows.
    void setDesignSize(const Size& points);

    Rect getVisibleRect() const;                    // design points
    Rect getViewport() const;                       // pixels, y from the bottom
    float getScaleX() const;                        // pixels per design point
    float getScaleY() const;

    // What is drawn is cut to this rectangle while it is enabled.
    bool isScissorEnabled() const;
    void setScissorEnabled(bool on);
    Rect getScissor() const;                        // world points
    void setScissor(const Rect& points);
    void setScissorInPixels(int x, int y, int width, int height);   // for drawing to a picture

    // A picture of the last frame; null without graphics.
    Image* capture() const;

    // From here on for the engine's own use.

    // The window's mode; before `create`, the one that was chosen.
    static Mode getMode();

    // Counts the GL contexts: what was uploaded under another number is gone. 0 without graphics.
    static int getContextNumber();
    void renewContext();

    // Shows what was drawn. A screen doesn't keep it, so `capture` there lets `redraw` draw the frame again.
    void present(void (*redraw)());

    // Asks the device for its keyboard; typed text comes through `InputQueue::text`.
    void setTyping(bool on);

    // Moves the platform's events into the input queue, up to the next one that concerns the whole program, and returns
    // that. None when no event is left.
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
