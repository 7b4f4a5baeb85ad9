#include "desktop/gallery/Pieces.h"

#include <utility>

#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/SpriteMenuItem.h"

using namespace engine;

Label* createText(const std::string& text, float size) {
    return Label::create(text, "Font/PoetsenOne-Regular.ttf", size);
}

void addNamed(Node* page, Node* node, const Vec2& position, const std::string& name) {
    node->setPosition(position);
    page->addChild(node);
    Label* label = createText(name, 13);
    if (!label) return;
    label->setPosition(position - Vec2(0, 46));
    page->addChild(label);
}

MenuItem* createButton(const std::string& text, const Vec2& position, std::function<void()> onTap) {
    Sprite* normal = createPicture("AlertBase/btn_blue_small.png");
    Sprite* pressed = createPicture("AlertBase/btn_green_small.png");
    Sprite* disabled = createPicture("AlertBase/btn_dark_small.png");
    auto* item = SpriteMenuItem::create(normal, pressed, disabled, [onTap = std::move(onTap)](Ref*) { onTap(); });
    const Size size = item->getContentSize();
    constexpr float kScale = 0.5f;                  // the game's buttons are as large as a thumb, too large for so many
    if (Label* label = createText(text, 18 / kScale)) {
        label->setPosition({size.width / 2, size.height * 0.54f});
        item->addChild(label, 1);
    }
    item->setScale(kScale);
    item->setPosition(position);
    return item;
}

Sprite* createPicture(const std::string& frame) {
    Sprite* sprite = Sprite::createWithSpriteFrameName(frame);
    return sprite ? sprite : Sprite::create();
}
