#include "desktop/screens/ScreenList.h"

#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "ui/dialogs/HelpLayerBase.h"
#include "ui/toolkit/LMAlertBase.h"

using namespace engine;

const std::vector<ScreenEntry>& ScreenList::getAll() {
    static const std::vector<ScreenEntry> all = [] {
        std::vector<ScreenEntry> joined;
        std::vector<ScreenEntry> (*const folders[])() = {
            getAppScreens,
            getEventScreens,
            getLevelScreens,
            getRaceScreens,
            getRoomsScreens,
            getScrewScreens,
            getStoreScreens,
            getSystemScreens,
        };
        for (const auto getScreens : folders) {
            for (ScreenEntry& entry : getScreens()) joined.push_back(std::move(entry));
        }
        return joined;
    }();
    return all;
}

const ScreenEntry* ScreenList::find(const std::string& name) {
    for (const ScreenEntry& entry : getAll()) {
        if (entry.name == name) return &entry;
    }
    return nullptr;
}

std::string ScreenList::getNames() {
    std::string names;
    for (const ScreenEntry& entry : getAll()) names += (names.empty() ? "" : ", ") + std::string(entry.name);
    return names;
}

void ScreenList::show(Node* screen, Scene* scene) {
    if (!screen) return;
    if (auto* next = dynamic_cast<Scene*>(screen)) return Director::setScene(next);
    if (auto* dialog = dynamic_cast<lumaro2d::LMAlertBase*>(screen)) return dialog->showInNode(scene);
    scene->addChild(screen);
    if (auto* help = dynamic_cast<HelpLayerBase*>(screen)) help->show();
}
