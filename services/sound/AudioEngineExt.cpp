#include "services/sound/AudioEngineExt.h"

#include "engine/audio/EffectPlayer.h"
#include "services/sound/SoundEngine.h"

using namespace engine;

void AudioEngineExt::resignActive() { EffectPlayer::setActive(false); }

void AudioEngineExt::resumeActvie() { EffectPlayer::setActive(true); }

bool AudioEngineExt::isActive() { return SoundEngine::instance && EffectPlayer::isActive(); }
