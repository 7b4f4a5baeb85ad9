#include "screw/screen/CatClimberLayer.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainScene.h"
#include "events/treasure/TreasureChallenge.h"
#include "screw/screen/CatStairLayer.h"
#include "screw/screen/ScrewTopInfoNode.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/BuyScrewBatteryAlert.h"

using namespace engine;

CatClimberLayer* CatClimberLayer::create(MainSource source) { return createRef<CatClimberLayer>(source); }

bool CatClimberLayer::init(MainSource source) {
    if (!MainLayerBase::init(source)) return false;
    stairLayer = CatStairLayer::create(0);
    addChild(stairLayer, 0);

    buttons = MainButtonLayer::create(kMainSceneScrew);
    buttons->buttonCallback = [this](MainButtonTag tag) { onButtonPressed(tag); };
    buttons->refreshRoomButtons(nullptr, false);
    addChild(buttons, 2);

    topBar = ScrewTopInfoNode::create([this](Ref* sender) { showBuyScrewBatteryAlert(sender); },
                                      [this](Ref* sender) { showBuyJewelAlert(sender); });
    addChild(topBar, 3);
    setTouchEnabled(true);
    SoundManager::playMapBGM();
    return true;
}

void CatClimberLayer::loadResources() {
    sheets.load("Screw/CatClimberLayer");
    sheets.load("AlertBase/AlertBase");
    sheets.load("MainMenuLayer/TopInfoNode");
    sheets.load("Build/BuildMainLayer");
    sheets.load("TreasureChallenge/TreasureChallengeLayer");
    SoundManager::preloadEffects();
}

void CatClimberLayer::onEnter() {
    MainLayerBase::onEnter();
    hideButtonsBehindDialogs();
    DataManager::currentUser()->setLastStayRoomType(kMainSceneScrew);
}

// Takes every touch, as nothing lies behind this screen.
bool CatClimberLayer::onTouchBegan(Touch*, Event*) { return true; }

void CatClimberLayer::onButtonPressed(MainButtonTag tag) {
    if (tag == kButtonTreasureRoom) {
        if (!leaving && DataManager::currentUser()->getTreasureChallenge()->isOpenAndActive()) {
            leaveTo(MainScene::treasureRoom(kSourceScrewMap, false));
        }
    } else if (tag == kButtonExitTreasure) {
        if (!leaving) leaveTo(MainScene::mainRoom(kSourceScrewMap, nullptr));
    } else {
        MainLayerBase::onButtonPressed(tag);
    }
}

void CatClimberLayer::quickPlayAction() { onButtonPressed(kButtonStart); }

void CatClimberLayer::showBuyScrewBatteryAlert(Ref*) {
    if (isInputBlocked()) return;
    SoundManager::playButtonEffect();
    auto* alert = BuyScrewBatteryAlert::create("CatClimberLayer");
    if (!alert) return;
    alert->playCallback = [this] { quickPlayAction(); };
    alert->showInNode(this);
}
