#include "app/startup/AppDelegate.h"

#include <string>
#include <vector>

#include "app/startup/NotificationManager.h"
#include "app/startup/SplashLayer.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/platform/Window.h"
#include "engine/render/Texture.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "framework/BuildSettings.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/resolution/LMResolutionManager.h"
#include "services/save/DataManager.h"
#include "services/sound/SoundEngine.h"

using namespace engine;
using namespace lumaro2d;

AppDelegate::~AppDelegate() { SoundEngine::end(); }

bool AppDelegate::onLaunch() {
    Window* window = Window::getCurrent() ? Window::getCurrent() : Window::create("Corvena");
    if (!window) return false;
    LMAppHelper::didLaunch();
    Director::setFrameInterval(1 / 60.0);
    Image::setPvrPremultiplied(true);
    if (kGameTextureEncryptionEnable) Image::setPvrKey(kGameTexturePvrSecretKeys);
    NotificationManager::clearBadgeNumber();

    setSupportLanguage();
    setSupportResolutions();
    fitResolution(window);
    Director::setScene(createFirstScene());
    return true;
}

void AppDelegate::setSupportLanguage() {
    using enum LMLanguageType;
    LMLanguageManager::sharedInstance()->setSupportLanguage(
        {English, Russian, Portuguese, Spanish, SimpleChinese, TraditionalChinese, German, Italian, French, Japanese,
         Korean, Vietnamese, Turkish, Thai});
}

void AppDelegate::setSupportResolutions() {
    Vector<LMResolution*> supported;                // pictures are made for these two: 720 and 1080 pixels high
    for (const LMResolutionType type : {104, 204}) supported.add(LMResolution::create(type));
    LMResolutionManager::sharedInstance()->setSupportResolutions(supported);
}

void AppDelegate::fitResolution(Window* window) {
    const auto* manager = LMResolutionManager::sharedInstance();
    window->setDesignSize(manager->getDesignResolutionSize());
    Texture::setContentScale(manager->getFitContentScale());

    std::vector<std::string> folders;
    if (manager->getDefinition() == LMDefinitionType::D1080P) folders = {"1080P", "720P-R", "480P-R"};
    if (manager->getDefinition() == LMDefinitionType::D720P) folders = {"720P", "720P-R", "480P-R"};
    Files::setSearchFolders(folders);
}

Scene* AppDelegate::createFirstScene() { return SplashLayer::scene(false); }

void AppDelegate::onBackground() {
    Director::stopLoop();
    DataManager::saveDataManager();
    SoundEngine::appResignActive();
}

void AppDelegate::onForeground() {
    NotificationManager::clearBadgeNumber();
    Director::startLoop();
    SoundEngine::appResumeActvie();
}
