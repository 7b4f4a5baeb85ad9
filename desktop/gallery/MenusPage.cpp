#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/scene/ColorLayer.h"
#include "engine/text/Label.h"
#include "engine/text/TextField.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"

using namespace engine;

void showMenus(Node* page) {
    Label* message = createText("Nothing was tapped yet", 22);
    if (!message) return;
    message->setPosition({300, 350});
    page->addChild(message);

    Menu* menu = Menu::create();
    page->addChild(menu);
    MenuItem* second = createButton("Second", {300, 270}, [message] { message->setString("Second"); });
    second->setEnabled(false);
    menu->addChild(second);
    menu->addChild(createButton("First", {160, 270}, [message, second] {
        message->setString(second->isEnabled() ? "First: the second sleeps" : "First: the second wakes up");
        second->setEnabled(!second->isEnabled());
    }));
    menu->addChild(createButton("Shrink", {440, 270}, [menu] { menu->setScale(menu->getScale() == 1 ? 0.9f : 1); }));

    const Size size{300, 44};
    auto* paper = ColorLayer::create({255, 255, 255, 255}, size);
    paper->setPosition({150, 140});
    page->addChild(paper);
    TextField* field = TextField::create(size);
    field->setFont("Font/PoetsenOne-Regular.ttf", 24);
    field->setTextColor({60, 40, 90, 255});
    field->setMaxLength(12);
    field->setAnchor({0, 0});
    field->setPosition({150, 140});
    page->addChild(field);
}
