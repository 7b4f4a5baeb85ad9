#include "level/scene/dialogs/ExitGameAlert.h"

#include "framework/resolution/Px.h"
#include "level/model/data/GameData.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

ExitGameAlert::ExitGameAlert(GameData* data)
    : LevelAlertBase(data->getLevelData(), "AlertBG/ExitAlertBG",
                     {"AlertLayer/Game/ExitGameAlert", "AlertLayer/Game/OutOfMovesAlert"}),
      gameData(data) {}

ExitGameAlert::~ExitGameAlert() = default;

void ExitGameAlert::build() {
    const float x = middle();
    const bool costsLife = !DataManager::currentUser()->getLivesData()->isInUnlimitedReal();
    addTitle("ExitGameAlert.title", {100}, {x, px(985)}, getTitleEffect());
    addLevelCloseButton(px(1468, 945));
    addGoals(gameData->getAllUnfinishedTargetItemMap(), "ExitGameAlert/target_bg", px(592), 1, 1);
    addText(costsLife ? "ExitGameAlert.text" : "ExitGameAlert.unlimittext", {68}, getTextEffect(), {x, px(282)},
            {px(1300), px(200)});

    ScaleMenuItem* quit = addButton("AlertBase/btn_red_small.png", "Common.Button.Quit", {100}, TextEffect::RedButton,
                                    {x - px(366), px(50)}, [this](Ref*) { exitAction(); });
    if (costsLife) ScreenUtil::addPicture(quit, "ExitGameAlert/heart.png", px(82, 215));
    addButton("AlertBase/btn_green_small.png", "Common.Button.Continue", {100, {{Russian, 90}}}, TextEffect::GreenButton,
              {x + px(366), px(50)}, getCloseCallback());
}

void ExitGameAlert::exitAction() {
    SoundManager::playButtonEffect();
    if (showCollectBubble(gameData, Vec2(middle(), containerNode->getContentSize().height / 2) + px(-100, 139), 0.94f)) return;
    isExit = true;
    dismiss();
}
