#include <csignal>
#include <functional>
#include <set>
#include <string>
#include <thread>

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
            execlp("Xvfb", "Xvfb", "-displayfd", "1", "-noreset", "-screen", "0", "1280x720x24", nullptr);
            _exit(1);
        }
        close(number[1]);
        std::string name = ":";
        for (char digit; read(number[0], &digit, 1) == 1 && digit != '\n';) name += digit;
        close(number[0]);
        setenv("DISPLAY", name.c_str(), 1);
    }
    ~Display() {
        kill(server, SIGTERM);
        waitpid(server, nullptr, 0);
    }

private:
    pid_t server = -1;
};

constexpr size_t kMoving = 10;                      // pictures, after which the activity ends
constexpr int kFrozen = 1000;                       // frames, after which it ends without them
std::set<size_t> pictures;                          // that the game has drawn, each once
int frames = 0;

void quit() {
    SDL_Event event{SDL_QUIT};
    SDL_PushEvent(&event);
}
}  // namespace

// Stands in for SDL's: every frame of the game comes by.
extern "C" void SDL_GL_SwapWindow(SDL_Window* window) {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    std::string pixels(static_cast<size_t>(width) * height * 4, '\0');
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    pictures.insert(std::hash<std::string>()(pixels));

    if (pictures.size() >= kMoving || ++frames >= kFrozen) quit();

    static const auto show = reinterpret_cast<decltype(&SDL_GL_SwapWindow)>(dlsym(RTLD_NEXT, "SDL_GL_SwapWindow"));
    show(window);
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
        quit();                                     // an activity tells it again when it goes
    }
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
