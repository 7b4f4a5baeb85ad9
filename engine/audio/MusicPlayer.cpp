#include "engine/audio/MusicPlayer.h"

#include <algorithm>
#include <map>

#include <SDL_mixer.h>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/SoundLog.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {
struct Music {
    std::map<std::string, Mix_Music*> pieces;       // streamed from their files
    bool started = false;                           // true from `play` to `stop`, even if the piece has ended by itself
    bool paused = false;
    float volume = 1;
    SilentTimer silentTimer;
};

// Never destroyed: music may still play when the process ends.
Music& music() {
    static auto* shared = new Music;
    return *shared;
}

Mix_Music* findPiece(const std::string& file) {
    const auto known = music().pieces.find(file);
    if (known != music().pieces.end()) return known->second;

    const std::string path = Files::fullPath(file);
    SDL_RWops* source = path.empty() || !AudioDevice::open() ? nullptr : SDL_RWFromFile(path.c_str(), "rb");
    Mix_Music* piece = source ? Mix_LoadMUS_RW(source, 1) : nullptr;
    if (piece) music().pieces[file] = piece;
    else Log::writeOnce("Warning: can't read %s", file.c_str());
    return piece;
}

bool hasEnded() {
    if (!music().started) return true;
    return AudioDevice::isSilent() ? music().silentTimer.isOver() : !Mix_PlayingMusic();
}
}  // namespace

void MusicPlayer::play(const std::string& file, bool loop) {
    Mix_Music* piece = findPiece(file);
    if (!piece) {
        stop();
        return;
    }
    setVolume(music().volume);
    if (Mix_PlayMusic(piece, loop ? -1 : 1) != 0) return;
    music().started = true;
    music().paused = false;
    music().silentTimer.start(loop ? SilentTimer::kForever : Mix_MusicDuration(piece));
    SoundLog::addStart("music", file, loop, music().volume);
}

void MusicPlayer::stop() {
    if (!music().started) return;
    Mix_HaltMusic();
    music().started = false;
    SoundLog::add("stop music");
}

void MusicPlayer::pause() {
    if (hasEnded() || music().paused) return;
    Mix_PauseMusic();
    music().silentTimer.pause();
    music().paused = true;
    SoundLog::add("pause music");
}

void MusicPlayer::resume() {
    if (!music().started || !music().paused) return;
    Mix_ResumeMusic();
    music().silentTimer.resume();
    music().paused = false;
    SoundLog::add("resume music");
}

bool MusicPlayer::isPlaying() { return !hasEnded() && !music().paused; }

void MusicPlayer::setVolume(float volume) {
    music().volume = std::clamp(volume, 0.0f, 1.0f);
    if (!music().pieces.empty()) Mix_VolumeMusic(AudioDevice::toMixerVolume(music().volume));
}

float MusicPlayer::getVolume() { return music().volume; }

void MusicPlayer::preload(const std::string& file) {
    if (!music().pieces.contains(file) && findPiece(file)) SoundLog::add("preload " + file);
}

void MusicPlayer::end() {
    if (music().pieces.empty()) return;
    stop();
    for (const auto& [file, piece] : music().pieces) Mix_FreeMusic(piece);
    music().pieces.clear();
    SoundLog::add("end music");
}

}  // namespace engine
