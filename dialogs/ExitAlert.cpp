#include "dialogs/ExitAlert.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

ExitAlert::ExitAlert() : AlertBase("AlertBG/ExitAlertBG1.webp", {"AlertLayer/Game/ExitGameAlert"}) {}

void ExitAlert::build() {
    const float x = middle();
    addTitle("ExitGameAlert.title", {100}, {x, px(985)});
    addCloseButton(px(1468, 945));

    Sprite* panel = addPicture("ExitGameAlert/target_bg1.png", {x, px(517)});
    panel->setScaleX(2);
    panel->setScaleY(2.51f);
    addText("ExitAlert.text", {84}, TextEffect::Brown, {x, px(517)}, px(1300));

    addButton("AlertBase/btn_red_small.png", "Common.Button.Quit", {100}, TextEffect::RedButton, {x - px(366), px(50)},
              [this](Ref*) { confirmAction(); });
    addButton("AlertBase/btn_green_small.png", "Common.Button.Continue", {100, {{Russian, 90}}},
              TextEffect::GreenButton, {x + px(366), px(50)}, getCloseCallback());
}

// The dialog stays, without a working button, until the game or the level has ended.
void ExitAlert::confirmAction() {
    SoundManager::playButtonEffect();
    setMenuEnabled(false);
    const auto confirm = confirmCallback;
    if (confirm) confirm();
}
