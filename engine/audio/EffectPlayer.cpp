#include "engine/audio/EffectPlayer.h"

#include <algorithm>
#include <array>
#include <map>

#include <SDL_mixer.h>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/SoundLog.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {
constexpr int kChannels = 32;

// The sound on one channel of the mixer. Its index in `voices` is the channel's number.
struct Voice {
    int id = EffectPlayer::kInvalidId;
    std::string file;
    bool paused = false;                    // paused by its id, not only by the background
    SilentTimer silentTimer;
};

struct Effects {
    std::map<std::string, Mix_Chunk*> sounds;
    std::array<Voice, kChannels> voices;
    int lastId = EffectPlayer::kInvalidId;
    bool open = false;
    bool active = true;
};

// Never destroyed: sounds may still play when the process ends.
Effects& effects() {
    static auto* shared = new Effects;
    return *shared;
}

void open() {
    if (effects().open || !AudioDevice::open()) return;
    Mix_AllocateChannels(kChannels);
    effects().open = effects().active = true;
}

Mix_Chunk* findSound(const std::string& file) {
    open();
    const auto known = effects().sounds.find(file);
    if (known != effects().sounds.end()) return known->second;

    const std::string path = Files::fullPath(file);
    Mix_Chunk* sound = path.empty() || !effects().open ? nullptr : Mix_LoadWAV(path.c_str());
    if (sound) effects().sounds[file] = sound;
    else Log::writeOnce("Warning: can't read %s", file.c_str());
    return sound;
}

// The length of a sound, which the mixer holds in the device's format.
double getSeconds(const Mix_Chunk& sound) {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    if (Mix_QuerySpec(&rate, &format, &channels) == 0) return 0;
    return static_cast<double>(sound.alen) / (rate * channels * (SDL_AUDIO_BITSIZE(format) / 8));
}

int getChannel(const Voice& voice) { return static_cast<int>(&voice - effects().voices.data()); }

bool isPlaying(const Voice& voice) {
    if (voice.id == EffectPlayer::kInvalidId) return false;
    return AudioDevice::isSilent() ? !voice.silentTimer.isOver() : Mix_Playing(getChannel(voice)) != 0;
}

// Null when the id is unknown or its sound has ended.
Voice* findVoice(int id) {
    const auto found = std::find_if(effects().voices.begin(), effects().voices.end(),
                                    [id](const Voice& voice) { return voice.id == id && isPlaying(voice); });
    return found == effects().voices.end() ? nullptr : found;
}

void applyPause(Voice& voice) {
    if (voice.paused || !effects().active) {
        Mix_Pause(getChannel(voice));
        voice.silentTimer.pause();
    } else {
        Mix_Resume(getChannel(voice));
        voice.silentTimer.resume();
    }
}

void setPaused(int id, bool paused) {
    Voice* voice = findVoice(id);
    if (!voice || voice->paused == paused) return;
    voice->paused = paused;
    applyPause(*voice);
    SoundLog::add((paused ? "pause effect " : "resume effect ") + voice->file);
}

void halt(Voice& voice) {
    Mix_HaltChannel(getChannel(voice));
    voice.id = EffectPlayer::kInvalidId;
}
}  // namespace

int EffectPlayer::play(const std::string& file, bool loop, float volume) {
    Mix_Chunk* sound = findSound(file);
    Voice* free = std::find_if_not(effects().voices.begin(), effects().voices.end(), isPlaying);
    if (!sound || free == effects().voices.end()) return kInvalidId;

    Mix_Volume(getChannel(*free), AudioDevice::toMixerVolume(volume));
    if (Mix_PlayChannel(getChannel(*free), sound, loop ? -1 : 0) < 0) return kInvalidId;
    *free = {++effects().lastId, file, false, {}};
    free->silentTimer.start(loop ? SilentTimer::kForever : getSeconds(*sound));
    applyPause(*free);
    SoundLog::addStart("effect", file, loop, volume);
    return free->id;
}

void EffectPlayer::stop(int id) {
    Voice* voice = findVoice(id);
    if (!voice) return;
    halt(*voice);
    SoundLog::add("stop effect " + voice->file);
}

void EffectPlayer::pause(int id) { setPaused(id, true); }

void EffectPlayer::resume(int id) { setPaused(id, false); }

void EffectPlayer::preload(const std::string& file) {
    if (!effects().sounds.contains(file) && findSound(file)) SoundLog::add("preload " + file);
}

void EffectPlayer::unload(const std::string& file) {
    const auto found = effects().sounds.find(file);
    if (found == effects().sounds.end()) return;
    for (Voice& voice : effects().voices) if (isPlaying(voice) && voice.file == file) halt(voice);
    Mix_FreeChunk(found->second);
    effects().sounds.erase(found);
    SoundLog::add("unload " + file);
}

void EffectPlayer::setActive(bool on) {
    if (!effects().open || effects().active == on) return;
    effects().active = on;
    for (Voice& voice : effects().voices) if (isPlaying(voice)) applyPause(voice);
    SoundLog::add(on ? "effects active" : "effects inactive");
}

bool EffectPlayer::isActive() { return effects().open && effects().active; }

void EffectPlayer::end() {
    if (!effects().open) return;
    for (Voice& voice : effects().voices) halt(voice);
    for (const auto& [file, sound] : effects().sounds) Mix_FreeChunk(sound);
    effects().sounds.clear();
    effects().open = false;
    SoundLog::add("end effects");
}

}  // namespace engine
