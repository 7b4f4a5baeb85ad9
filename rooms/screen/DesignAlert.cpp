#include "rooms/screen/DesignAlert.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/progress/RoomData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/toolkit/LMClipLayer.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kBrushSeconds = 1.3f;
static constexpr const char* kClipKey = "updateForClipSize";

DesignAlert* DesignAlert::create(RoomData* room, bool complete) {
    return room ? createAlert<DesignAlert>(room, complete) : nullptr;
}

DesignAlert::DesignAlert(RoomData* room, bool complete)
    : AlertBase("", {"AlertLayer/Build/DesignAlert"}), room(room), complete(complete) {
    showSound = kSoundOpenDesign;
}

DesignAlert::~DesignAlert() { TextureCache::remove(room->getDesignFrameName()); }

void DesignAlert::build() {
    const Size window = Director::getWindowSize();
    const Vec2 middle = window.getMiddle();
    containerNode->setContentSize(window);

    clip = LMClipLayer::create({0, window.height});
    clip->setCascadesOpacity(true);
    containerNode->addChild(clip);
    Sprite* picture = SpriteUtil::create(room->getDesignFrameName());
    const bool isLarge = LMResolutionManager::sharedInstance()->getDefinition() == LMDefinitionType::D1080P;
    picture->setScale((isLarge ? 1.5f : 1) * DeviceUtil::getBuildRoomLayerScale());
    picture->setPosition(middle);
    clip->addChild(picture);

    brush = addAnimation(UISpineFileID::DesignAni, "Show", true, {0, middle.y});
    const Vec2 place(middle.x, px(112));
    captionBackground = addPicture("DesignAlert/text_bg.png", place);
    caption = AutoLocalizeSprite::createWithSpriteFrameName("DesignAlert/text.png");
    caption->setPosition(place);
    containerNode->addChild(caption);
}

// Shows only what lies to the left of the brush.
void DesignAlert::updateForClipSize(float) {
    clip->setContentSize({std::max(0.0f, brush->getPosition().x), clip->getContentSize().height});
}

void DesignAlert::runBrush(float from, float to) {
    const float y = brush->getPosition().y;
    brush->stopActions();
    brush->setPosition({from, y});
    brush->play("Show", true);
    schedule(kClipKey, 0, [this](float dt) { updateForClipSize(dt); });
    updateForClipSize(0);
    brush->run(Sequence::create({Ease::create(MoveTo::create(kBrushSeconds, {to, y}), Easing::sineInOut),
                                 Call::create([this] {
                                     updateForClipSize(0);
                                     unschedule(kClipKey);
                                 })}));
}

float DesignAlert::playEntrance(Animation) {
    runBrush(px(-300), Director::getWindowSize().width + px(300));
    Entrance::fadeIn(captionBackground, 1.2f, 0.3f);
    Entrance::fadeIn(caption, 1.2f, 0.3f);
    if (complete) callAfter(kBrushSeconds, [this] { celebrate(); });
    return complete ? 2.6f : 1.6f;
}

void DesignAlert::celebrate() {
    SoundManager::playEffect(kSoundDesignCompleted);
    addAnimation(UISpineFileID::RoomCompleteAni, "Show", false, Director::getWindowSize().getMiddle());
}

float DesignAlert::playExit(Animation) {
    SoundManager::playEffect(kSoundOpenDesign);
    runBrush(Director::getWindowSize().width + px(300), px(-300));
    Entrance::fadeOut(captionBackground);
    Entrance::fadeOut(caption);
    stopActions();
    containerNode->run(FadeTo::create(kBrushSeconds, 0));
    return kBrushSeconds;
}
