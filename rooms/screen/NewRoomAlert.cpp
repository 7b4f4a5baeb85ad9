#include "rooms/screen/NewRoomAlert.h"

#include "app/mainscreen/MainScene.h"
#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "rooms/view/BuildResManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static StoryData* getStory() { return DataManager::currentUser()->getStoryData(); }

// Pops up a little too large and settles.
static void popUp(Node* node, float delay) {
    node->stopActions();
    node->setScale(0);
    node->run(Sequence::create({Delay::create(delay), ScaleTo::create(0.17f, 1.2f), ScaleTo::create(0.16f, 1)}));
}

NewRoomAlert::NewRoomAlert()
    : AlertBase("", {"AlertLayer/Build/RoomSelectAlert"}),
      roomID(getStory()->getUnlockedMainRoomID()),
      thumbnail("AlertLayer/Build/RoomThumb/" + std::to_string(roomID) + ".webp") {}

NewRoomAlert::~NewRoomAlert() { TextureCache::remove(thumbnail); }

// Content

void NewRoomAlert::build() {
    containerNode->setContentSize(Director::getWindowSize());
    const float x = middle();
    title = addText("ComingSoonText.RoomTitle", 150, TextLook{{255, 236, 25}, {201, 91, 11}, 4, {202, 88, 44}, 4},
                    {x, px(1440)});
    greyThumbnail = addThumbnail();
    greyThumbnail->setColor(kGrey);
    colorThumbnail = addThumbnail();
    const Size size = colorThumbnail->getContentSize();
    const Vec2 top(size.width / 2, size.height - px(57));
    Sprite* plate = ScreenUtil::addPicture(colorThumbnail, "RoomSelectAlert/roomname_bg.png", top, 1);
    plate->setAnchor({0.5f, 1});
    ScreenUtil::addText(plate, "RoomName." + std::to_string(roomID), 70,
                        TextLook{{255, 226, 89}, {182, 87, 34}, 5, {182, 87, 34}, 6},
                        {plate->getContentSize().width / 2, px(70)})
        ->setPerfectWidth(plate->getContentSize().width * 0.8f);
    enterButton = addButton("AlertBase/btn_green.png", "Common.Enter", 110, TextEffect::GreenButton, {x, px(160)},
                            getCloseCallback());
    lock = addAnimation(UISpineFileID::NewRoomUnlockAni, "Idle", true, {x, px(800)});
    glow = addAnimation(UISpineFileID::NewRoomAni, "Show", false, {x, px(800)});
    glow->setVisible(false);
}

Sprite* NewRoomAlert::addThumbnail() {
    const bool isLarge = LMResolutionManager::sharedInstance()->getDefinition() == LMDefinitionType::D1080P;
    Sprite* picture = SpriteUtil::create(thumbnail);
    picture->setScale(isLarge ? 0.8f * 1.5f : 0.8f);
    picture->setPosition({middle(), px(800)});
    containerNode->addChild(picture);
    return picture;
}

// Coming and going

float NewRoomAlert::playEntrance(Animation) {
    fadeShadowIn(0);
    popUp(title, 2);
    popUp(enterButton, 1.8f);

    const float scale = greyThumbnail->getScale();
    greyThumbnail->setScale(1.5f * scale);
    greyThumbnail->setOpacity(0);
    greyThumbnail->run(Sequence::create({Delay::create(0.33f), FadeTo::create(0.1f, 255), Delay::create(1.27f),
                                         FadeTo::create(0.5f, 0)}));
    greyThumbnail->run(Sequence::create({Delay::create(0.16f), ScaleTo::create(0.24f, 0.5f * scale),
                                         ScaleTo::create(0.23f, 1.1f * scale), ScaleTo::create(0.2f, scale)}));
    Entrance::fadeIn(colorThumbnail, 1.7f, 0.5f);

    lock->setScale(0);
    lock->run(Sequence::create({Delay::create(0.5f), Call::create([] { SoundManager::playEffect(kSoundOpen); }),
                                ScaleTo::create(0.16f, 1.5f), ScaleTo::create(0.17f, 0.9f), ScaleTo::create(0.17f, 1.1f),
                                ScaleTo::create(0.17f, 1), Call::create([this] { lock->play("Show", false); })}));
    glow->setVisible(true);
    glow->play("Show", false);
    getStory()->setShowRoomNew(0);
    return 2.13f;
}

void NewRoomAlert::closeAction(Ref*) {
    RoomData* room = getStory()->getUnlockedRoomData(kStoryBuildingMain);
    if (!room) return AlertBase::closeAction(nullptr);
    SoundManager::playButtonEffect();
    menu->setEnabled(false);
    BuildResManager::sharedInstance()->unloadRoomResource();
    Director::setScene(FadeTransition::create(0.5f, MainScene::mainRoom(kSourceNewRoom, room)));
}
