#include "rooms/screen/NotEnoughCoinAlert.h"

#include <algorithm>

#include "app/mainscreen/MainLayerBase.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelData.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

NotEnoughCoinAlert::NotEnoughCoinAlert()
    : AlertBase("AlertBG/BeginLevelAlertBG1.webp", {"AlertLayer/Build/NotEnoughCoinAlert"}) {
    showCoinItem = true;
}

void NotEnoughCoinAlert::build() {
    const float x = middle();
    addTitle("NotEnoughCoinAlert.Title", {86, {{Russian, 67}, {Italian, 80}, {Spanish, 84}, {Thai, 90}}}, {x, px(1155)});
    addCloseButton(px(1560, 1115));
    addPicture("NotEnoughCoinAlert/bg.png", {x, px(707)});
    addText("Common.LevelCompleted",
            {68, {{{Spanish, Italian, Vietnamese}, 62}, {{Japanese, Turkish}, 60}, {German, 52}}},
            TextLook{{254, 246, 36}, {236, 95, 9}, 5}, px(852, 703), px(500))
        ->setRotation(-8);
    addText("NotEnoughCoinAlert.Text",
            {80, {{Russian, 60}, {{Japanese, Turkish}, 66}, {{German, Korean, Vietnamese}, 72}, {Thai, 100}}},
            TextEffect::Amber, {x, px(278)}, px(1420));
    addButton("AlertBase/btn_green.png", "Common.Button.PlayNow",
              {110, {{French, 76}, {Korean, 85}, {Thai, 120},
                     {{Portuguese, Spanish, SimpleChinese, TraditionalChinese, German, Italian, Japanese, Vietnamese,
                       Turkish}, 100}}},
              TextEffect::GreenButton, {x, px(50)}, [this](Ref*) { playAction(); });
}

void NotEnoughCoinAlert::playAction() {
    SoundManager::playButtonEffect();
    const int level = std::min(DataManager::currentUser()->getUnlockLevel(), kGameTotalLevelNum);
    BeginLevelAlert* begin = BeginLevelAlert::create(LevelData::create(level, kLevelSceneMain), false);
    if (!begin) return;
    // Looked up now, since this dialog has left the screen when the callback runs.
    auto* screen = dynamic_cast<MainLayerBase*>(getParent());
    begin->didDismissCallback = [screen](LMAlertBase* gone) {
        const auto* closed = dynamic_cast<BeginLevelAlert*>(gone);
        if (screen && closed && closed->needShowStartRace()) screen->startAndShowNextRaceRound();
    };
    pushAlert(begin, Animation::Left, Animation::Right);
}
