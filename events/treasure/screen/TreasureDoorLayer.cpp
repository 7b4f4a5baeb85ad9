#include "events/treasure/screen/TreasureDoorLayer.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

TreasureDoorLayer* TreasureDoorLayer::create() { return createRef<TreasureDoorLayer>(); }

TreasureDoorLayer::TreasureDoorLayer() = default;

TreasureDoorLayer::~TreasureDoorLayer() = default;

bool TreasureDoorLayer::init() {
    if (!Layer::init()) return false;
    const Size window = Director::getWindowSize();
    const float x = window.width / 2;
    door = ScreenUtil::createAnimation(UISpineFileID::OpenDoorAni, "Out", true);
    door->setPosition({x, window.height / 2});
    door->setScale(DeviceUtil::getBuildRoomLayerScale());
    addChild(door);

    words.add(ScreenUtil::addPicture(this, "TreasureChallengeLayer/open_text_bg.png", {x, px(480)}));
    const TextSizes sizes{72, {{{SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese}, 69}}};
    const TextLook look{{255, 255, 255}, {56, 29, 1, 125}, 5};
    const TextBounds line(std::min(window.width * 0.85f, px(1580)), px(106));
    words.add(ScreenUtil::addText(this, "TreasureChallengeText.New", sizes, look, {x, px(529)}, line));
    words.add(ScreenUtil::addText(this, "TreasureChallengeText.Take", sizes, look, {x, px(431)}, line));

    auto* label = ScreenUtil::createText("Common.Enter", {110}, TextEffect::GreenButton);
    enterButton = ScreenUtil::createButton("AlertBase/btn_green.png", label, [this](Ref* sender) { enterAction(sender); });
    enterButton->setCascadesOpacity(true);
    enterButton->setPosition({x, px(206)});
    Menu* menu = Menu::create();
    menu->addChild(enterButton);
    addChild(menu);
    words.add(enterButton);
    return true;
}

void TreasureDoorLayer::enterAction(Ref*) {
    enterButton->setEnabled(false);
    SoundManager::playEffect(kSoundButton);
    playEnterAnimation();
}

// If the animation of the door is missing, the door counts as open when the texts have faded.
void TreasureDoorLayer::playEnterAnimation() {
    constexpr float kFade = 0.2f;
    for (Node* word : words) word->run(FadeTo::create(kFade, 0));
    const float seconds = std::max(door->play("OpenDoorAni", false), kFade);
    run(Sequence::create({Delay::create(seconds), Call::create([this] {
                              const auto callback = enterCallback;
                              if (callback) callback();
                          })}));
}
