#include "desktop/screens/ScreenStage.h"

#include <filesystem>
#include <utility>
#include <vector>

#include "app/startup/SplashLayer.h"
#include "desktop/screens/ScreenList.h"
#include "engine/platform/Files.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Scene.h"
#include "framework/localisation/LMLanguageManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

ScreenStage::ScreenStage(std::string page, LMLanguageType language, int level)
    : page(std::move(page)), language(language), level(level) {
    std::string name = (std::filesystem::temp_directory_path() / "corvena-XXXXXX").string();
    if (mkdtemp(name.data())) folder = name;
}

ScreenStage::~ScreenStage() {
    std::error_code error;
    if (!folder.empty()) std::filesystem::remove_all(folder, error);
}

static std::vector<LMLanguageType> getLanguages() {
    AppDelegate::setSupportLanguage();
    return LMLanguageManager::sharedInstance()->getAllSupportLanguage();
}

LMLanguageType ScreenStage::findLanguage(const std::string& name) {
    for (const LMLanguageType type : getLanguages()) {
        if (LMLanguageManager::getLanguageName(type) == name) return type;
    }
    return LMLanguageType::None;
}

std::string ScreenStage::getLanguageNames() {
    std::string names;
    for (const LMLanguageType type : getLanguages()) {
        names += (names.empty() ? "" : ", ") + LMLanguageManager::getLanguageName(type);
    }
    return names;
}

bool ScreenStage::onLaunch() {
    Files::setWritableFolder(folder);
    return AppDelegate::onLaunch();
}

Scene* ScreenStage::createFirstScene() {
    SplashLayer::loadData();
    LMLanguageManager::sharedInstance()->setCurrentGameLanguage(language == LMLanguageType::None ? LMLanguageType::English
                                                                                                : language);
    if (level > 0) DataManager::currentUser()->setUnlockLevel(level);
    Scene* scene = Scene::create();
    scene->addChild(ColorLayer::create({122, 176, 214, 255}));

    // The screen is made while its scene runs, as in the game.
    scene->setEnteredCallback([this, scene] {
        if (const ScreenEntry* entry = ScreenList::find(page)) ScreenList::show(entry->create(), scene);
    });
    return scene;
}
