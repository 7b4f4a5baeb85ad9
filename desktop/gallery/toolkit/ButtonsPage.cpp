#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ToolkitPages.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Menu.h"
#include "ui/widgets/MessageNode.h"
#include "ui/widgets/ReddotMenuItem.h"
#include "ui/widgets/SimpleTextButton.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

void showButtons(Node* page) {
    Menu* menu = Menu::create();
    page->addChild(menu);
    const auto add = [&](MenuItem* item, const Vec2& position, const std::string& name) {
        addNamed(menu, item, position, name);
        return item;
    };
    const auto tell = [page](const char* text) {
        return [page, text](Ref*) { MessageNode::show(page, {400, 220}, text); };
    };
    const auto createPicture = [] { return SpriteUtil::createWithSpriteFrameName("AlertBase/btn_close.png"); };
    LanguageFitNumber* size = LanguageFitNumber::createPx(76);

    add(SimpleTextButton::createWithStringTTF("AlertBase/btn_green_small.png", "Play", size, tell("Played")), {108, 360},
        "a button");
    add(SimpleTextButton::createWithStringTTF("AlertBase/btn_blue_small.png", "Breathe", size, tell("Breathed"), true),
        {320, 360}, "breathes");
    add(SimpleTextButton::createWithStringTTF("AlertBase/btn_green_small.png", "Sleep", size, tell("Never")), {532, 360},
        "disabled")->setEnabled(false);
    auto* wobbling = SimpleTextButton::createWithLocalizationTTF("AlertBase/btn_red_small.png", "Common.Skip", size,
                                                                 tell("Skipped"));
    wobbling->schedule("remind", 3, [wobbling](float) { wobbling->runRemindAction(); });
    add(wobbling, {744, 360}, "wobbles");

    add(ScaleMenuItem::create(createPicture(), createPicture(), tell("Closed")), {108, 130}, "a picture");
    const auto addBadge = [&](ReddotMenuItem::ReddotType type, const std::string& text, const Vec2& position) {
        auto* item = ReddotMenuItem::create(createPicture(), createPicture(), type, tell("Seen"));
        item->setReddotPos({40, 40});
        item->setReddotVisiable(true, text);
        add(item, position, "badge " + text);
    };
    addBadge(ReddotMenuItem::ReddotType::Picture, "", {320, 130});
    addBadge(ReddotMenuItem::ReddotType::Animated, "t", {532, 130});
    addBadge(ReddotMenuItem::ReddotType::Animated, "12", {744, 130});
}
