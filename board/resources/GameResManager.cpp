#include "board/resources/GameResManager.h"

#include "board/resources/GameAnimationCache.h"
#include "engine/render/TextureCache.h"
#include "level/model/config/LevelCfg.h"
#include "services/save/AppSettings.h"
#include "services/save/DataManager.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineLoader.h"

using namespace engine;
using namespace lumaro2d;

GameResManager::GameResManager() : sheets(std::make_unique<LMSpriteFrameLoader>()) {}

GameResManager* GameResManager::sharedInstance() {
    static auto* shared = new GameResManager();
    return shared;
}

void GameResManager::loadBasicResource() {
    for (const char* sheet :
         {"Guide/GuideLayer", "AlertLayer/LevelBegin/PropMenuItem", "Target/Target", "MainMenuLayer/TopInfoNode",
          "GameLayer/GameLayer", "GameLayer/GameElement", "GameLayer/GameLayerUI", "GameLayer/TileBgLayer",
          "GameLayer/Conveyor", "AlertLayer/Game/PauseAlert", "AlertLayer/Game/WinAlert", "GameLayer/Picnic"}) {
        sheets->load(sheet);
    }
    if (DataManager::sharedAppSettings()->getIsBackgroundSoundOn()) SoundManager::preloadGameBGM();
}

void GameResManager::loadSpecificResource(LevelCfg* level) {
    if (level && level->getContainsFlower()) sheets->load("GameLayer/Perfume");
    GameAnimationCache::sharedInstance()->loadResources(level);
}

void GameResManager::unloadAllResource(LevelCfg*) {
    sheets = std::make_unique<LMSpriteFrameLoader>();
    for (const char* file : {"GameLayer/BG/GameBG1.webp", "GameLayer/nomatches.webp", "GameLayer/reshuffle.webp"}) {
        TextureCache::remove(file);
    }
    GameAnimationCache::sharedInstance()->unloadResources();
    for (const UISpineFileID file : {UISpineFileID::LastBonusArrow, UISpineFileID::LastTargetJewel,
                                     UISpineFileID::WinLightAni, UISpineFileID::WinRewardLight}) {
        UISpineLoader::sharedInstance()->unload(file);
    }
}
