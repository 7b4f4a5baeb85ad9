#include "desktop/gallery/Gallery.h"

#include <iterator>
#include <utility>

#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/DialogPages.h"
#include "desktop/gallery/toolkit/ScrollPages.h"
#include "desktop/gallery/toolkit/ToolkitPages.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/platform/Window.h"
#include "engine/render/Texture.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "ui/toolkit/LMSpriteFrameManager.h"

using namespace engine;

namespace {
struct Page {
    const char* name;
    const char* title;
    void (*show)(Node* page);
};
constexpr Page kPages[] = {
    {"sprites", "Sprites and blending", showSprites},
    {"texts", "Texts", showTexts},
    {"menus", "Menus and typing", showMenus},
    {"clipping", "Clipping inside scaled parents", showClipping},
    {"particles", "Particles and streaks", showParticles},
    {"skeletons", "A skeleton with skins", showSkeletons},
    {"transitions", "Transitions", showTransitions},
    {"styles", "Text styles", showTextStyles},
    {"labels", "Labels", showLabelEffects},
    {"buttons", "Buttons", showButtons},
    {"shaders", "Shaders", showShaders},
    {"countdowns", "Countdowns", showCountdowns},
    {"widgets", "Widgets", showWidgets},
    {"dialogs", "Dialogs", showDialogs},
    {"topbar", "Top bar", showTopBar},
    {"lists", "Lists", showScrollLists},
    {"pages", "Pages", showScrollPages},
    {"map", "A map", showScrollMap},
};

int findPage(const std::string& name) {
    for (int i = 0; i < static_cast<int>(std::size(kPages)); ++i) {
        if (kPages[i].name == name) return i;
    }
    return name.empty() ? 0 : -1;
}
}  // namespace

Gallery::Gallery(std::string firstPage) : firstPage(std::move(firstPage)) {}

bool Gallery::hasPage(const std::string& name) { return findPage(name) >= 0; }

std::string Gallery::getPageNames() {
    std::string names;
    for (const Page& page : kPages) names += (names.empty() ? "" : ", ") + std::string(page.name);
    return names;
}

bool Gallery::onLaunch() {
    if (!Window::create("Corvena")) return false;
    Image::setPvrPremultiplied(true);
    Files::setSearchFolders({"1080P"});
    Texture::setContentScale(2.25f);
    for (const char* sheet : {"AlertBase/AlertBase", "MainMenuLayer/TopInfoNode"}) {
        lumaro2d::LMSpriteFrameManager::load(sheet, LMTextureFormat::PvrCcz);
    }
    Director::setScene(createScene(firstPage));
    return true;
}

Scene* Gallery::createScene(const std::string& name) {
    const int index = findPage(name);
    const Page& page = kPages[index];
    const Size size = Director::getWindowSize();
    Scene* scene = Scene::create();
    scene->addChild(ColorLayer::create({54, 62, 92, 255}));

    Node* content = Node::create();
    content->setContentSize(size);
    scene->addChild(content);
    page.show(content);

    if (Label* title = createText(page.title, 26)) {
        title->setPosition({size.width / 2, size.height - 30});
        scene->addChild(title);
    }
    Menu* menu = Menu::create();
    menu->addChild(createButton("Next", {size.width - 70, size.height - 34}, [index] {
        Director::setScene(createScene(kPages[(index + 1) % std::size(kPages)].name));
    }));
    scene->addChild(menu);
    return scene;
}
