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

// Drivers leak what belongs to a closed window.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

namespace {
// A display of its own, with a number that nobody else has.
class Display {
public:
    Display() {
        int number[2];
        if (pipe(number) != 0) return;
        server = fork();
        if (server == 0) {
            dup2(number[1], STDOUT_FILENO);
            // Else it begins anew when the first game has closed its window, and for a moment refuses the second.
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
        if (server < 0) return;                     // the signal would go to everybody
        kill(server, SIGTERM);
        waitpid(server, nullptr, 0);
    }

private:
    pid_t server = -1;
};

// A phone that is held upright when the game starts. It turns while the game's window is open already, and then the system's
// bars go. Its window has the screen's size, whatever size was asked for; SDL notes that one, and would tell it from then on.
class Phone {
public:
    static constexpr int kWidth = 1600, kHeight = 720;

    void open() { *this = {}; }
    void wait(int milliseconds) { time += milliseconds; }
    void note(int width, int height) { noted = {width, height}; }

    std::pair<int, int> getSize() const {
        constexpr int kTurns = 500, kBarsGo = 600, kBars = 90;
        if (noted.first > 0) return noted;
        if (time < kTurns) return {kHeight, kWidth - kBars};
        return {time < kBarsGo ? kWidth - kBars : kWidth, kHeight};
    }

private:
    int time = 0;
    std::pair<int, int> noted;
};
Phone phone;

constexpr size_t kMoving = 10;                      // pictures, after which the activity ends
constexpr int kFrozen = 1000;                       // frames, after which it ends without them
std::set<size_t> pictures;                          // that the game has drawn, each once
int frames = 0;
std::array<int, 4> viewport;                        // of the last one

void quit() {
    SDL_Event event{SDL_QUIT};
    SDL_PushEvent(&event);
}
}  // namespace

// What follows stands in for SDL's own.
template <class Function>
static Function* getOriginal(Function*, const char* name) { return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name)); }

extern "C" SDL_Window* SDL_CreateWindow(const char* title, int x, int y, int, int, Uint32 flags) {
    phone.open();
    return getOriginal(SDL_CreateWindow, "SDL_CreateWindow")(title, x, y, Phone::kWidth, Phone::kHeight, flags);
}

extern "C" void SDL_SetWindowSize(SDL_Window*, int width, int height) { phone.note(width, height); }
extern "C" void SDL_GetWindowSize(SDL_Window*, int* width, int* height) { std::tie(*width, *height) = phone.getSize(); }
extern "C" void SDL_GL_GetDrawableSize(SDL_Window*, int* width, int* height) { std::tie(*width, *height) = phone.getSize(); }
extern "C" void SDL_Delay(Uint32 milliseconds) { phone.wait(milliseconds); }

// Every frame of the game comes by.
extern "C" void SDL_GL_SwapWindow(SDL_Window* window) {
    phone.wait(16);
    glGetIntegerv(GL_VIEWPORT, viewport.data());
    std::string pixels(size_t{Phone::kWidth} * Phone::kHeight * 4, '\0');
    glReadPixels(0, 0, Phone::kWidth, Phone::kHeight, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    pictures.insert(std::hash<std::string>()(pixels));

    if (pictures.size() >= kMoving || ++frames >= kFrozen) quit();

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
        quit();                                     // an activity tells it again when it goes
    }
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
