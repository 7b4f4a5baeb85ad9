#include "screw/screen/ScrewPauseLayer.h"

using namespace engine;

ScrewPauseLayer* ScrewPauseLayer::create() { return createRef<ScrewPauseLayer>(); }

bool ScrewPauseLayer::init() {
    sheets.load("AlertLayer/Game/PauseAlert");
    if (!initBar("PauseAlert/Screw/")) return false;
    setAnchor({0.5f, 0.5f});
    setPositionedByAnchor(true);
    addButton("btn_reset.png", [this] { callAndFold(resetCallback); });
    addSoundMusicAndExit();
    return true;
}
