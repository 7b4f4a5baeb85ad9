#include <SDL_main.h>

#include "app/startup/AppDelegate.h"
#include "engine/audio/AudioDevice.h"
#include "engine/platform/Window.h"

using namespace engine;

// Called by Android's activity on a thread that ends with the game. The same process may start the game again.
extern "C" int SDL_main(int, char**) {
    const int result = AppDelegate().run();
    AudioDevice::close();
    Window::close();
    return result;
}
