#include "app/startup/SplashLayer.h"

#include <algorithm>

#include "app/mainscreen/MainScene.h"
#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/date/LMDateOnline.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/LMResolutionManager.h"
#include "rooms/story/ScenarioData.h"
#include "rooms/story/screen/ScenarioLayer.h"
#include "services/ads/AdManager.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/analytics/FirebaseManager.h"
#include "services/analytics/TAManager.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/AppInfo.h"
#include "services/save/AppSettings.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kLogo = "Logo/Logo.png";

Scene* SplashLayer::scene(bool stays) {
    Scene* scene = Scene::create();
    scene->addChild(create(stays));
    return scene;
}

SplashLayer* SplashLayer::create(bool stays) { return createRef<SplashLayer>(stays); }

bool SplashLayer::init(bool staysOpen) {
    if (!Layer::init()) return false;
    stays = staysOpen;
    addChild(ColorLayer::create({255, 255, 255, 255}));

    // The logo is drawn for the larger of the two resolutions.
    const LMDefinitionType definition = LMResolutionManager::sharedInstance()->getDefinition();
    const float share = LMResolution::getPortraitWidth(definition) / LMResolution::getPortraitWidth(LMDefinitionType::D1080P);
    Sprite* logo = SpriteUtil::create(kLogo);
    logo->setPosition(Director::getWindowSize().getMiddle());
    logo->setScale(share);
    addChild(logo);
    TextureCache::remove(kLogo);
    return true;
}

void SplashLayer::onEnterTransitionDidFinish() {
    Layer::onEnterTransitionDidFinish();
    schedule("loadGame", 0.01f, [this](float dt) { loadGame(dt); }, 3);
}

// The language has to be set before any text is shown, and the records have to be read before the services that use
// them start.
void SplashLayer::loadData() {
    DataConfig::shareInstance()->decrypt();
    UserData* user = DataManager::currentUser();
    user->getTreasureChallenge();
    const LMLanguageType language = DataManager::sharedAppSettings()->getLanguageSetting();
    if (language != LMLanguageType::None) LMLanguageManager::sharedInstance()->setCurrentGameLanguage(language);

    FirebaseManager::init();
    FirebaseConfig::updateConfig();
    TAManager::appLaunch(DataManager::sharedAppInfo()->isFirstLaunch(), LMLanguageManager::currentGameLanguage(),
                         user->getUnlockLevel(), user->getJewelData()->getJewelsReal());
    if (user->getVideoData()->isOpen() && FirebaseConfig::didUpdateAdMediationConfig()) AdManager::init();

    IAPCallback::setDialogFactory(DeliveryDialog::create);
    IAPManager* store = IAPManager::sharedInstance();
    store->init();
    store->updateAllPrices();
    store->setSystemAlert(3);
    LMDateOnline::updateServerTime(20);
}

// Runs one step in each frame, so that no frame takes long.
void SplashLayer::loadGame(float) {
    switch (step++) {
        case 0:
            start = Clock::now();
            return loadData();
        case 1: return loadLevels();
        default: return showFirstScreen();
    }
}

// Loads the pack of levels that the first screens need.
void SplashLayer::loadLevels() {
    const int level = std::min(DataManager::currentUser()->getUnlockLevel(), kGameTotalLevelNum);
    DataConfig::shareInstance()->getLevelCfg(level);
}

void SplashLayer::showFirstScreen() {
    constexpr double kShortest = 1;
    const RefPtr<Scene> next(stays ? nullptr : FadeTransition::create(0.5f, createFirstScreen()));
    const double left = std::min(kShortest, kShortest - (Clock::now() - start));    // the clock may have been set back
    run(Sequence::create({Delay::create(static_cast<float>(left)), Call::create([next] { Director::setScene(next); })}));
}

// The treasure room if its challenge is on and the player was there last, has passed all levels, or only has prizes to
// collect. If there is no challenge, the opening of the story if it was never played. Otherwise the current room.
Scene* SplashLayer::createFirstScreen() {
    UserData* user = DataManager::currentUser();
    TreasureChallenge* treasure = user->getTreasureChallenge();
    if (treasure->isOpen() && treasure->isOpenAndActive()) {
        if (user->ifAllLevelPassed() || treasure->isExpired() || user->getLastStayRoomType() == kMainSceneTreasure) {
            return MainScene::treasureRoom(kSourceStart, false);
        }
    } else if (treasure->isOpen()) {
        treasure->checkClose();
    } else if (!user->getScenarioData()->getScenarioPlayed(ScenarioID(1))) {
        if (Scene* opening = ScenarioLayer::scene()) return opening;
    }
    return MainScene::mainRoom(kSourceStart, nullptr);
}
