#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/platform/InputQueue.h"
#include "engine/platform/Window.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

// The platform's side of the window: its GL context, and its events turned into input.
class SdlWindow {
public:
    // Null when the platform can't give a window with a GL context.
    static std::unique_ptr<SdlWindow> create(Window::Mode mode, const std::string& title, const Size& pixels);
    ~SdlWindow();

    Window::Mode getMode() const { return mode; }
    Size getPixelSize() const;

    // An off-screen window only grows; smaller frames use its bottom left corner. False when it can't grow.
    bool resize(const Size& pixels);

    int getContextNumber() const { return contextNumber; }
    void renewContext();
    void swap();
    void setKeyboardVisible(bool on);
    Window::Signal poll(const Window& world);

private:
    SdlWindow() = default;

    bool open(int width, int height);
    void waitForSize(const Size& wanted) const;
    Window::Signal handle(const SDL_Event& event, const Window& world);
    Window::Signal setInBackground(bool background);
    void touch(InputQueue::Phase phase, int64_t id, const Vec2& point);

    Window::Mode mode = Window::Mode::Screen;
    std::string title;
    SDL_Window* window = nullptr;
    void* context = nullptr;
    int contextNumber = 0;
    bool inBackground = false;

    // The fingers on the screen; the index is the touch id. The mouse counts as a finger while its button is pressed.
    struct Finger {
        int64_t id;
        Vec2 point;
        bool down = false;
    };
    std::vector<Finger> fingers;
};

}  // namespace engine
