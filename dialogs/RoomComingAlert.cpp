#include "dialogs/RoomComingAlert.h"

#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/Sprite.h"
#include "framework/BuildSettings.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static constexpr const char* kPicture = "AlertLayer/Other/room_coming.webp";

RoomComingAlert::RoomComingAlert(bool newVersion) : newVersion(newVersion) { fillsWindow = true; }

void RoomComingAlert::unloadResources() {
    AlertBase::unloadResources();
    TextureCache::remove(kPicture);
}

void RoomComingAlert::build() {
    const float x = middle(), scale = DeviceUtil::getAlertScaleForPad();
    const float width = containerNode->getContentSize().width * 0.94f / scale;
    title = addText(newVersion ? "ComingSoonText.RoomTitle" : "Common.ComingSoon", {150},
                    TextLook{{255, 236, 25}, {201, 91, 11}, 4, {202, 88, 44}, 4}, {x, px(1440)}, width);
    content = addText(newVersion ? "ComingSoonText.RoomUpdate" : "ComingSoonText.RoomContent", {60}, TextEffect::None,
                      {x, px(1300)}, {width, px(150)});

    picture = SpriteUtil::create(kPicture);
    picture->setPosition({x, px(790)});
    containerNode->addChild(picture);

    const Vec2 place(x, px(175));
    if (newVersion) {
        const TextSizes sizes(110, {{{German, French, Japanese}, 96}});
        button = addButton("AlertBase/btn_green.png", "ComingSoonText.Update", sizes, TextEffect::GreenButton, place,
                           [this](Ref*) { updateAction(); });
    } else {
        button = addButton("AlertBase/btn_green.png", "Common.OK", {110}, TextEffect::GreenButton, place,
                           getCloseCallback());
    }
    button->setOriginScale(scale);
    for (Node* part : std::initializer_list<Node*>{title, content, picture, button}) part->setScale(scale);
}

void RoomComingAlert::updateAction() {
    SoundManager::playButtonEffect();
    lumaro2d::LMAppHelper::showStore(kAppID, "");
}

static TimedAction* grow(float seconds, float scale) {
    return Ease::create(ScaleTo::create(seconds, scale), Easing::sineInOut);
}

// The part grows from nothing to a little more than its size, and shrinks back.
static void popUp(Node* part, float delay, float up, float back) {
    const float scale = DeviceUtil::getAlertScaleForPad();
    part->stopActions();
    part->setScale(0.001f);
    part->run(Sequence::create({Delay::create(delay), grow(up, 1.2f * scale), grow(back, scale)}));
}

// The shade covers the window at once; the parts of the dialog pop up one after another.
float RoomComingAlert::playEntrance(Animation) {
    fadeShadowIn(0);
    containerNode->stopActions();
    containerNode->setOpacity(255);
    containerNode->setScale(alertContainerScale());
    popUp(title, 0.33f, 0.17f, 0.16f);
    popUp(content, 0.26f, 0.23f, 0.17f);
    popUp(button, 0.2f, 0.16f, 0.17f);

    const float scale = DeviceUtil::getAlertScaleForPad();
    picture->stopActions();
    picture->setScale(0.5f);
    picture->setOpacity(0);
    picture->run(Sequence::create({Delay::create(0.13f), FadeTo::create(0.1f, 255)}));
    picture->run(Sequence::create({Delay::create(0.13f), grow(0.1f, 1.05f * scale), grow(0.17f, 0.98f * scale),
                                   grow(0.23f, scale)}));
    return 0.7f;
}
