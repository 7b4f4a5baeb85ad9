#include "desktop/gallery/Gallery.h"
#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"

using namespace engine;

void showTransitions(Node* page) {
    Menu* menu = Menu::create();
    menu->addChild(createButton("Fade", {200, 250}, [] {
        Director::setScene(FadeTransition::create(1, Gallery::createScene("sprites")));
    }));
    menu->addChild(createButton("At once", {340, 250}, [] { Director::setScene(Gallery::createScene("sprites")); }));
    page->addChild(menu);
}
