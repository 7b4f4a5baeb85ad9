#include <array>
#include <csignal>
#include <functional>
#include <set>
#include <string>
#include <thread>
#include <tuple>
#include <utility>

#include <GLES2/gl2.h>
#include <SDL.h>
#include <dlfcn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <gtest/gtest.h>

#include "tests/support/TestFolder.h"

// Options of the address sanitizer. Graphics drivers leak memory of windows that are closed.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

namespace {
// An X server for this test alone, with a display number that is free.
class Display {
public:
    Display() {
        int number[2];
        if (pipe(number) != 0) return;
        server = fork();
        if (server == 0) {
            dup2(number[1], STDOUT_FILENO);
            // Without -noreset the server begins anew when the first game has closed its window, and refuses the second
            // for a moment.
            execlp("Xvfb", "Xvfb", "-displayfd", "1", "-noreset", "-screen", "0", "1600x1600x24", nullptr);
            _exit(1);
        }
        close(number[1]);
        std::string name = ":";
        for (char digit; read(number[0], &digit, 1) == 1 && digit != '\n';) name += digit;
        close(number[0]);
        setenv("DISPLAY", name.c_str(), 1);
    }
    ~Display() {
        if (server < 0) return;                     // a signal to -1 would reach every process
        kill(server, SIGTERM);
        waitpid(server, nullptr, 0);
    }

private:
    pid_t server = -1;
};

void push(Uint32 type) {
    SDL_Event event{type};
    SDL_PushEvent(&event);
}

// Simulates a phone that is held upright when the game starts. It turns when the game's window is already open, and
// then the system's bars disappear. The window always has the size of the screen. If the game asks for another size,
// SDL notes that and reports it from then on, which is wrong. Just before the phone turns, the player leaves the game
// for a while, and the phone drops the GL context.
class Phone {
public:
    static constexpr int kWidth = 1600, kHeight = 720;

    void open() { *this = {}; }
    void show(SDL_Window* opened) { window = opened; }
    void note(int width, int height) { noted = {width, height}; }

    void wait(int milliseconds) {
        constexpr int kLeaves = 1100;
        if (isAway) return;
        time += milliseconds;
        if (hasLeft || time < kLeaves) return;
        hasLeft = isAway = true;
        push(SDL_APP_WILLENTERBACKGROUND);
        push(SDL_APP_DIDENTERBACKGROUND);
    }

    // SDL stops a game that has taken the event `SDL_APP_DIDENTERBACKGROUND`. The game goes on when the player is back
    // and SDL has replaced the lost GL context.
    void lookForEvents() {
        if (!isAway || SDL_HasEvent(SDL_APP_DIDENTERBACKGROUND)) return;
        isAway = false;
        time = 0;                                   // the phone has to turn anew
        push(SDL_APP_DIDENTERFOREGROUND);
        context = SDL_GL_CreateContext(window);
        push(SDL_RENDER_DEVICE_RESET);
    }

    bool hasContext(SDL_GLContext one) const { return context == one; }

    std::pair<int, int> getSize() const {
        constexpr int kTurns = 1200, kBarsGo = 1300, kBars = 90;
        if (noted.first > 0) return noted;
        if (time < kTurns) return {kHeight, kWidth - kBars};
        return {time < kBarsGo ? kWidth - kBars : kWidth, kHeight};
    }

private:
    int time = 0;                                   // milliseconds since the game came to the front
    bool hasLeft = false, isAway = false;
    std::pair<int, int> noted;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
};
Phone phone;

constexpr size_t kMoving = 10;                      // the activity ends after this many different pictures
constexpr int kFrozen = 1000;                       // if the picture stands still, it ends after this many frames
std::set<size_t> pictures;                          // hashes of the pictures that the game has drawn
int frames = 0;
std::array<int, 4> viewport;                        // in the latest frame
bool isInNewContext;                                // the latest frame was drawn in SDL's new context
}  // namespace

// The functions below replace SDL's own.
template <class Function>
static Function* getOriginal(Function*, const char* name) { return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name)); }

extern "C" SDL_Window* SDL_CreateWindow(const char* title, int x, int y, int, int, Uint32 flags) {
    phone.open();
    auto* opened = getOriginal(SDL_CreateWindow, "SDL_CreateWindow")(title, x, y, Phone::kWidth, Phone::kHeight, flags);
    phone.show(opened);
    return opened;
}

extern "C" void SDL_SetWindowSize(SDL_Window*, int width, int height) { phone.note(width, height); }
extern "C" void SDL_GetWindowSize(SDL_Window*, int* width, int* height) { std::tie(*width, *height) = phone.getSize(); }
extern "C" void SDL_Delay(Uint32 milliseconds) { phone.wait(milliseconds); }

// The game calls this whenever it has looked for events.
extern "C" void SDL_GL_GetDrawableSize(SDL_Window*, int* width, int* height) {
    phone.lookForEvents();
    std::tie(*width, *height) = phone.getSize();
}

// Every frame of the game ends here.
extern "C" void SDL_GL_SwapWindow(SDL_Window* window) {
    phone.wait(16);
    glGetIntegerv(GL_VIEWPORT, viewport.data());
    std::string pixels(size_t{Phone::kWidth} * Phone::kHeight * 4, '\0');
    glReadPixels(0, 0, Phone::kWidth, Phone::kHeight, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    pictures.insert(std::hash<std::string>()(pixels));
    isInNewContext = phone.hasContext(SDL_GL_GetCurrentContext());

    if (pictures.size() >= kMoving || ++frames >= kFrozen) push(SDL_QUIT);

    getOriginal(SDL_GL_SwapWindow, "SDL_GL_SwapWindow")(window);
}

TEST(Activity, StartsTheGameAgainOnAnotherThread) {
    const Display display;
    const TestFolder saves;
    setenv("XDG_DATA_HOME", saves.getPath().c_str(), 1);
    setenv("SDL_VIDEODRIVER", "x11", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);

    void* library = dlopen(LIBRARY, RTLD_NOW);
    ASSERT_TRUE(library) << dlerror();
    const auto main = reinterpret_cast<decltype(&SDL_main)>(dlsym(library, "SDL_main"));
    ASSERT_TRUE(main);
    for (int start = 0; start < 2; ++start) {
        pictures.clear();
        frames = 0;
        int result = -1;
        std::thread([&] { result = main(0, nullptr); }).join();
        EXPECT_EQ(0, result);
        EXPECT_GE(pictures.size(), kMoving);
        EXPECT_EQ((std::array{0, 0, Phone::kWidth, Phone::kHeight}), viewport);     // the whole screen
        EXPECT_TRUE(isInNewContext);                // the game made no second context
        push(SDL_QUIT);                             // an activity sends this again when it ends
    }
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
