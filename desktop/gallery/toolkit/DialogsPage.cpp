#include <string>

#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/DialogPages.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "framework/resolution/Px.h"
#include "ui/dialogs/AlertBase.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/SimpleTextButton.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr const char* kNames[] = {"None", "Pop", "Top", "Left", "Right"};

class GalleryDialog : public AlertBase {
public:
    static GalleryDialog* create(int pair) {
        auto* dialog = new GalleryDialog(pair);
        dialog->loadResources();
        return finishCreate(dialog, dialog->init());
    }

    bool init() override {
        if (!AlertBase::init()) return false;
        const Size size = containerNode->getContentSize();
        addText("Dialog " + std::to_string(pair + 1), 100, TextEffect::Title, {size.width / 2, px(1152)});
        addText("Next: " + getName(getOut()) + " and " + getName(getIn()), 68, TextEffect::Brown,
                {size.width / 2, px(800)});
        addButton("AlertBase/btn_green_small.png", "Push", px(440, 400),
                  [this](Ref*) { pushAlert(GalleryDialog::create(pair + 1), getOut(), getIn()); });
        addButton("AlertBase/btn_blue_small.png", "Pop", px(1180, 400), [this](Ref*) { popAlert(getOut(), getIn()); });

        const auto createPicture = [] { return SpriteUtil::createWithSpriteFrameName("AlertBase/btn_close.png"); };
        auto* close = ScaleMenuItem::create(createPicture(), createPicture(),
                                            [this](Ref* sender) { closeAction(sender); });
        close->setPosition(px(1560, 1115));
        menu->addChild(close);
        return true;
    }

    Node* getBGNode() override { return SpriteUtil::create("AlertBG/BeginLevelAlertBG1.webp"); }

private:
    explicit GalleryDialog(int pair) : pair(pair) {
        showJewelItem = showCoinItem = true;
        showLivesItem = pair % 2 == 0;
        showScrewBatteryItem = !showLivesItem;
    }

    Animation getOut() const { return Animation(pair / 5 % 5); }
    Animation getIn() const { return Animation(pair % 5); }
    static std::string getName(Animation animation) { return kNames[static_cast<int>(animation)]; }

    void addText(const std::string& text, float size, TextEffect effect, const Vec2& position) {
        auto* label = AutoLocalizeLabel::createWithStringTTF(text, LanguageFitNumber::createPx(size), effect);
        if (!label) return;
        label->setPosition(position);
        containerNode->addChild(label);
    }

    void addButton(const char* picture, const char* text, const Vec2& position, const MenuItem::Callback& onTap) {
        auto* button = SimpleTextButton::createWithStringTTF(picture, text, LanguageFitNumber::createPx(100), onTap);
        button->setPosition(position);
        menu->addChild(button);
    }

    int pair;                                       // of animations, for the next push or pop
};
}  // namespace

void showDialogs(Node* page) {
    Menu* menu = Menu::create();
    page->addChild(menu);
    for (int i = 0; i < 5; ++i) {
        menu->addChild(createButton(kNames[i], {120 + 150.0f * i, 240}, [i] {
            GalleryDialog::create(6)->showInNode(Director::getScene(), LMAlertBase::Animation(i));
        }));
    }
}
