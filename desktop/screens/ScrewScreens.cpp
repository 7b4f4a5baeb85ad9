#include "app/mainscreen/MainScene.h"
#include "desktop/screens/ScreenList.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "screw/screen/ScrewPauseLayer.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;

static Node* showPauseMenu() {
    ScrewPauseLayer* layer = ScrewPauseLayer::create();
    layer->setPosition(Director::getWindowSize().getMiddle());
    layer->showAndHide();
    return layer;
}

std::vector<ScreenEntry> getScrewScreens() {
    const auto showMap = [](int level) {
        return [level] {
            DataManager::currentUser()->setUnlockScrewLevel(level);
            return MainScene::catClimber(kSourceButton);
        };
    };
    return {
        {"CatClimberLayer", showMap(8)},
        {"CatClimberLayer:first", showMap(1)},
        {"CatClimberLayer:last", showMap(52)},
        {"ScrewPauseLayer", showPauseMenu},
    };
}
