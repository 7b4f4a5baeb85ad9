#include <string>

#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/DialogPages.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "services/ads/AdManager.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/dialogs/AlertBase.h"
#include "ui/dialogs/HelpLayerBase.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/topbar/HeldReward.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/widgets/RewardFlight.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr const char* kNames[] = {"None", "Pop", "Top", "Left", "Right"};

class GalleryHelp : public HelpLayerBase {
protected:
    void build() override {
        addTitle("RouletteAlert.How", 120, px(170));
        addFigure(UISpineFileID::RouletteHelpAni, "Show", {0, 0});
        addCaption("RouletteAlert.Help1", 60, px(-773, -300), 0.23f, px(700));
        addCaption("RouletteAlert.Help2", 60, px(0, -300), 0.56f, px(700));
        addCaption("RouletteAlert.Help3", 60, px(773, -300), 0.9f, px(700));
        Node* badge = addLevelBadge(px(-773, 330));
        addEntrance([=, this] { popUp(badge); });
        addTapHint(65, px(73));
    }
};

// Pushes another one of its kind with the next pair of animations.
class GalleryDialog : public AlertBase {
public:
    explicit GalleryDialog(int pair) : AlertBase("AlertBG/BeginLevelAlertBG1.webp"), pair(pair) {
        listenVideoAds = showJewelItem = showCoinItem = true;
        showLivesItem = pair % 2 == 0;
        showScrewBatteryItem = !showLivesItem;
    }

protected:
    void build() override {
        const float x = middle();
        addLiteralText("Dialog " + std::to_string(pair + 1), 100, TextEffect::Title, {x, px(1152)});
        addCloseButton(px(1560, 1115));
        addLiteralText("Next: " + getName(getOut()) + " and " + getName(getIn()), 68, TextEffect::Brown, {x, px(900)});

        Node* watch = ScreenUtil::createLiteralText("Watch", 100, TextEffect::BlueButton);
        Node* loading = ScreenUtil::createText("Common.Loading", 90, TextEffect::GreyButton);
        addVideoButton(watch, loading, true, {x - px(366), px(670)})->setVideosLeft(5);
        addWordButton("red", "Help", {x + px(366), px(670)}, [this] { showHelp(); });
        addWordButton("green", "Jewels", {x, px(360)}, [this] { flyJewels(); });
        addWordButton("green", "Push", {x - px(366), px(50)},
                      [this] { pushAlert(createAlert<GalleryDialog>(pair + 1), getOut(), getIn()); });
        addWordButton("blue", "Pop", {x + px(366), px(50)}, [this] { popAlert(getOut(), getIn()); });
    }

private:
    Animation getOut() const { return Animation(pair / 5 % 5); }
    Animation getIn() const { return Animation(pair % 5); }
    static std::string getName(Animation animation) { return kNames[static_cast<int>(animation)]; }

    void addWordButton(const std::string& color, const char* words, const Vec2& position,
                       const std::function<void()>& onTap) {
        const TextEffect effect = color == "red"    ? TextEffect::RedButton
                                  : color == "blue" ? TextEffect::BlueButton
                                                    : TextEffect::GreenButton;
        addButton("AlertBase/btn_" + color + "_small.png", ScreenUtil::createLiteralText(words, 100, effect), position,
                  [onTap](Ref*) { onTap(); });
    }

    void showHelp() {
        if (!help) addChild(help = createRef<GalleryHelp>(), 99);
        help->show();
    }

    void flyJewels() {
        const RefPtr<HeldReward> held(HeldReward::create(kRewardJewels, 50));
        DataManager::currentUser()->getJewelData()->reward(50, false);
        const Vec2 to = toLocal(jewelItem->getWorldJewelIconPosition());
        RewardFlight::fly(this, {.frame = "TopInfoNode/jewel.png", .from = containerNode->getPosition(), .to = to,
                                 .sparkles = true}, [held] { held->arrive(); });
        RewardFlight::bump(jewelItem->getJewelIcon(), 0.8f);
    }

    int pair;                                       // which pair of animations the next push or pop takes
    GalleryHelp* help = nullptr;                    // a child; null until first asked for
};
}  // namespace

void showDialogs(Node* page) {
    AdManager::prepareAdVideo();
    Menu* menu = Menu::create();
    page->addChild(menu);
    for (int i = 0; i < 5; ++i) {
        menu->addChild(createButton(kNames[i], {120 + 150.0f * i, 240}, [i] {
            createAlert<GalleryDialog>(6)->showInNode(Director::getScene(), LMAlertBase::Animation(i));
        }));
    }
}
