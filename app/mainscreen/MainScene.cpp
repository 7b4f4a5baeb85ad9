#include "app/mainscreen/MainScene.h"

#include "engine/scene/Scene.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "screw/screen/CatClimberLayer.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;

static Scene* createScene(Node* screen) {
    if (!screen) return nullptr;
    Scene* scene = Scene::create();
    scene->addChild(screen);
    return scene;
}

Scene* MainScene::mainRoom(MainSource source, RoomData* room) {
    return createScene(
        BuildMainLayer::create(source, room ? room : DataManager::currentUser()->getStoryData()->getCurrentRoomData()));
}

Scene* MainScene::treasureRoom(MainSource source, bool withDoor) {
    return createScene(TreasureChallengeLayer::create(source, withDoor));
}

Scene* MainScene::catClimber(MainSource source) { return createScene(CatClimberLayer::create(source)); }
