#include "engine/audio/AudioDevice.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/audio/Limiter.h"
#include "engine/base/Clock.h"
#include "engine/platform/Window.h"

namespace engine {

namespace {
constexpr const char* kSilentDriver = "dummy";
bool isOpen = false;

// Runs on the mixer's thread.
void limit(void* limiter, Uint8* bytes, int size) {
    static_cast<Limiter*>(limiter)->limit({reinterpret_cast<float*>(bytes), size / sizeof(float)});
}

bool openMixer() {
    constexpr int kRate = 44100, kChannels = 2, kBuffer = 1024;     // a buffer of 23 ms: taps are heard at once
    if (Mix_OpenAudio(kRate, AUDIO_F32SYS, kChannels, kBuffer) != 0) return false;
    static Limiter limiter;
    limiter = Limiter();
    Mix_SetPostMix(limit, &limiter);
    return true;
}

bool openDevice() {
    if (Window::getMode() == Window::Mode::Screen && openMixer()) return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);      // a failed attempt leaves its driver open
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, kSilentDriver, SDL_HINT_OVERRIDE);
    return openMixer();
}
}  // namespace

bool AudioDevice::open() {
    if (!isOpen) isOpen = openDevice();
    return isOpen;
}

void AudioDevice::close() {
    if (!std::exchange(isOpen, false)) return;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool AudioDevice::isSilent() {
    const char* driver = SDL_GetCurrentAudioDriver();
    return !driver || std::strcmp(driver, kSilentDriver) == 0;
}

int AudioDevice::toMixerVolume(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

void SilentTimer::start(double seconds) {
    paused = false;
    end = Clock::monotonic() + static_cast<int64_t>(seconds * 1e9);
}

void SilentTimer::pause() {
    if (!std::exchange(paused, true)) end -= Clock::monotonic();
}

void SilentTimer::resume() {
    if (std::exchange(paused, false)) end += Clock::monotonic();
}

bool SilentTimer::isOver() const { return !paused && Clock::monotonic() >= end; }

}  // namespace engine
