#include "engine/platform/SdlWindow.h"

#include <algorithm>
#include <cmath>

#include <SDL.h>

#include "engine/base/Log.h"

#ifdef __SANITIZE_ADDRESS__
// Called by the leak sanitizer. Some graphics drivers keep memory until the process ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium"; }
#endif

namespace engine {

namespace {
constexpr int64_t kMouse = -1;

#ifdef ON_PHONE
constexpr Uint32 kScreenFlags = SDL_WINDOW_FULLSCREEN_DESKTOP;      // hides the system's bars
#else
constexpr Uint32 kScreenFlags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
#endif

int lastContextNumber = 0;                          // shared by all windows, since textures may outlive their window

KeyCode toKeyCode(SDL_Keycode key) {
    switch (key) {
        case SDLK_AC_BACK:
        case SDLK_ESCAPE: return KeyCode::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return KeyCode::Return;
        case SDLK_BACKSPACE: return KeyCode::Backspace;
        default: return KeyCode::Other;
    }
}

void setAttributes() {
    const std::pair<SDL_GLattr, int> attributes[] = {
        {SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
        {SDL_GL_CONTEXT_MAJOR_VERSION, 2},
        {SDL_GL_CONTEXT_MINOR_VERSION, 0},
        {SDL_GL_RED_SIZE, 8},
        {SDL_GL_GREEN_SIZE, 8},
        {SDL_GL_BLUE_SIZE, 8},
        {SDL_GL_ALPHA_SIZE, 8},
        {SDL_GL_DEPTH_SIZE, 24},
        {SDL_GL_STENCIL_SIZE, 8},
        {SDL_GL_MULTISAMPLEBUFFERS, 0},
    };
    for (const auto& [attribute, value] : attributes) SDL_GL_SetAttribute(attribute, value);
}

// Starts SDL's video part. False when there is no screen: SDL by itself would go on without one.
bool startVideo(Window::Mode mode) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string driver = SDL_GetCurrentVideoDriver();
    if (mode == Window::Mode::Offscreen || (driver != "offscreen" && driver != "dummy")) return true;
    SDL_SetError("there is no screen");
    return false;
}
}  // namespace

std::unique_ptr<SdlWindow> SdlWindow::create(Window::Mode mode, const std::string& title, const Size& pixels) {
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");      // a finger isn't reported as a mouse, too
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");     // landscape even if the phone is upright
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");                    // otherwise that button ends the activity
    if (mode == Window::Mode::Offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");

    std::unique_ptr<SdlWindow> created(new SdlWindow);
    created->mode = mode;
    created->title = title;
    if (startVideo(mode) && created->open(std::lround(pixels.width), std::lround(pixels.height))) {
        if (mode == Window::Mode::Screen) created->waitForSize(pixels);
        return created;
    }
    Log::write("Error: can't open a window: %s", SDL_GetError());
    return nullptr;
}

// A phone opens a window in a size of its own, and changes it a moment later, when the screen rotates and the system's
// bars disappear. The game is laid out only once, so this waits until the size stays the same.
void SdlWindow::waitForSize(const Size& wanted) const {
    constexpr int kPause = 20, kStableChecks = 8, kMaxChecks = 100;     // `kPause` in milliseconds
    const auto isUpright = [](const Size& size) { return size.width < size.height; };
    Size last = getPixelSize();
    if (last == wanted) return;
    for (int checks = 0, stable = 0;
         checks < kMaxChecks && (stable < kStableChecks || isUpright(last) != isUpright(wanted)); ++checks) {
        SDL_Delay(kPause);
        SDL_PumpEvents();
        // The screen doesn't rotate while the player is in another app, so the waiting begins anew after that. SDL
        // halts this thread until the player returns, but only when this event has been taken from the queue. The game
        // doesn't need it: it uses the events before and after it, which stay in the queue.
        if (SDL_HasEvent(SDL_APP_DIDENTERBACKGROUND)) checks = 0;
        SDL_FlushEvent(SDL_APP_DIDENTERBACKGROUND);
        stable = getPixelSize() == last ? stable + 1 : 0;
        last = getPixelSize();
    }
}

// Ending SDL's video part also drops the waiting events. A late quit event would end the next start of the game.
SdlWindow::~SdlWindow() {
    SDL_GL_DeleteContext(context);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_TLSCleanup();
}

// Opens a window. The one that it replaces stays open, since drivers leak the memory of closed windows.
bool SdlWindow::open(int width, int height) {
    setAttributes();
    const Uint32 flags = SDL_WINDOW_OPENGL | (mode == Window::Mode::Screen ? kScreenFlags : 0);
    SDL_Window* opened = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          width, height, flags);
    if (!opened) return false;
    if (!context) {
        context = SDL_GL_CreateContext(opened);
        contextNumber = ++lastContextNumber;
    }
    if (!context || SDL_GL_MakeCurrent(opened, context) != 0) return false;
    window = opened;
    SDL_GL_SetSwapInterval(1);
    return true;
}

Size SdlWindow::getPixelSize() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

bool SdlWindow::resize(const Size& pixels) {
    const int width = std::lround(pixels.width), height = std::lround(pixels.height);
    if (mode == Window::Mode::Screen) {
        SDL_SetWindowSize(window, width, height);
        return true;
    }
    int oldWidth = 0, oldHeight = 0;
    SDL_GetWindowSize(window, &oldWidth, &oldHeight);
    if (width <= oldWidth && height <= oldHeight) return true;
    if (open(std::max(width, oldWidth), std::max(height, oldHeight))) return true;
    Log::write("Error: can't enlarge the window: %s", SDL_GetError());
    return false;
}

// SDL may have noticed that the context was lost and have made a new one already; then that one is used.
void SdlWindow::renewContext() {
    void* created = SDL_GL_GetCurrentContext();
    if (!created || created == context) created = SDL_GL_CreateContext(window);
    if (!created) {
        Log::write("Error: can't renew the GL context: %s", SDL_GetError());
        return;
    }
    SDL_GL_DeleteContext(context);
    context = created;
    SDL_GL_MakeCurrent(window, context);
    SDL_GL_SetSwapInterval(1);
    contextNumber = ++lastContextNumber;
}

void SdlWindow::swap() { SDL_GL_SwapWindow(window); }

void SdlWindow::setKeyboardVisible(bool on) {
    if (on) SDL_StartTextInput();
    else SDL_StopTextInput();
}

Window::Signal SdlWindow::poll(const Window& world) {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        const Window::Signal signal = handle(event, world);
        if (signal != Window::Signal::None) return signal;
    }
    return Window::Signal::None;
}

Window::Signal SdlWindow::handle(const SDL_Event& event, const Window& world) {
    using Phase = InputQueue::Phase;
    const Size pixels = getPixelSize();
    const auto mousePoint = [&](int x, int y) {
        int width = 1, height = 1;
        SDL_GetWindowSize(window, &width, &height);
        return world.toWorld({x * pixels.width / width, y * pixels.height / height});
    };
    const auto fingerPoint = [&] {
        return world.toWorld({event.tfinger.x * pixels.width, event.tfinger.y * pixels.height});
    };

    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) {
                touch(Phase::Began, kMouse, mousePoint(event.button.x, event.button.y));
            }
            break;
        case SDL_MOUSEMOTION: touch(Phase::Moved, kMouse, mousePoint(event.motion.x, event.motion.y)); break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) {
                touch(Phase::Ended, kMouse, mousePoint(event.button.x, event.button.y));
            }
            break;
        case SDL_FINGERDOWN: touch(Phase::Began, event.tfinger.fingerId, fingerPoint()); break;
        case SDL_FINGERMOTION: touch(Phase::Moved, event.tfinger.fingerId, fingerPoint()); break;
        case SDL_FINGERUP: touch(Phase::Ended, event.tfinger.fingerId, fingerPoint()); break;

        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            const KeyCode code = toKeyCode(event.key.keysym.sym);
            if (!event.key.repeat || code == KeyCode::Backspace) InputQueue::key(code, event.type == SDL_KEYDOWN);
            break;
        }
        case SDL_TEXTINPUT: InputQueue::text(event.text.text); break;

        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) return setInBackground(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) return setInBackground(false);
            break;
        case SDL_APP_WILLENTERBACKGROUND: return setInBackground(true);
        case SDL_APP_DIDENTERFOREGROUND: return setInBackground(false);
        case SDL_RENDER_DEVICE_RESET: return Window::Signal::ContextLost;
        case SDL_QUIT: return Window::Signal::Quit;
        default: break;
    }
    return Window::Signal::None;
}

// Platforms report the background in several ways, sometimes in two at once, so only a change counts. Touches that are
// down are cancelled, since nothing reports their end.
Window::Signal SdlWindow::setInBackground(bool background) {
    if (inBackground == background) return Window::Signal::None;
    inBackground = background;
    if (!background) return Window::Signal::Foreground;
    for (Finger& finger : fingers) {
        if (finger.down) touch(InputQueue::Phase::Cancelled, finger.id, finger.point);
    }
    return Window::Signal::Background;
}

// Adds a touch to the input queue. Each finger gets the lowest free touch id. Moves and ends of a finger that isn't
// down are ignored, such as those of a mouse whose button isn't pressed.
void SdlWindow::touch(InputQueue::Phase phase, int64_t id, const Vec2& point) {
    const auto isTouching = [&](const Finger& finger) { return finger.down && finger.id == id; };
    auto found = std::find_if(fingers.begin(), fingers.end(), isTouching);
    if (phase == InputQueue::Phase::Began) {
        if (found != fingers.end()) return;
        found = std::find_if(fingers.begin(), fingers.end(), [](const Finger& finger) { return !finger.down; });
        if (found == fingers.end()) found = fingers.insert(fingers.end(), Finger{});
    } else if (found == fingers.end()) {
        return;
    }
    *found = {id, point, phase == InputQueue::Phase::Began || phase == InputQueue::Phase::Moved};
    InputQueue::touch(phase, static_cast<int>(found - fingers.begin()), point);
}

}  // namespace engine
