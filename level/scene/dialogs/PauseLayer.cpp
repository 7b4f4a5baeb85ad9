#include "level/scene/dialogs/PauseLayer.h"

using namespace engine;

PauseLayer* PauseLayer::create(GameData*) { return createRef<PauseLayer>(); }

bool PauseLayer::init() {
    if (!initBar("PauseAlert/")) return false;
    addSoundMusicAndExit();
    return true;
}
