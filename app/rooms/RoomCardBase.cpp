#include "app/rooms/RoomCardBase.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/Sprite.h"
#include "framework/platform/LMImageHelper.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kTick = "updateScale";

// The art of rooms exists in one resolution only.
static Sprite* fitToScreen(Sprite* picture) {
    if (LMResolutionManager::sharedInstance()->getDefinition() == LMDefinitionType::D1080P) picture->setScale(1.5f);
    return picture;
}

RoomCardBase::~RoomCardBase() = default;

bool RoomCardBase::init(const TapCallback& newCallback) {
    if (!Node::init()) return false;
    callback = newCallback;
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    placeholder = createRoomPicture(kLockedPicture);
    const Size size = placeholder->getContentSize();
    setContentSize({size.width * placeholder->getScaleX(), size.height * placeholder->getScaleY()});
    placeholder->setPosition(getContentSize().getMiddle());
    addChild(placeholder);
    menu = LMScrollMenu::create();
    addChild(menu, 1);
    return true;
}

Sprite* RoomCardBase::createRoomPicture(const std::string& file) { return fitToScreen(SpriteUtil::create(file)); }

// The picture

void RoomCardBase::showThumbnail(Sprite* picture) {
    if (!picture) return;
    thumbnail = picture;
    thumbnail->setPosition(placeholder->getPosition());
    addChild(thumbnail);
    placeholder->setVisible(false);
}

void RoomCardBase::display() {
    if (thumbnail || isLoading) return;
    const std::string file = getCardSpriteFile();
    Sprite* picture = Sprite::create(file);
    TextureCache::remove(file);                     // only the card keeps the picture
    if (picture) showThumbnail(fitToScreen(picture));
}

void RoomCardBase::displayAsync() {
    if (thumbnail || isLoading) return;
    isLoading = true;                               // set first, since a missing file is reported at once
    LMImageHelper::sharedInstance()->loadImageAsync(getCardSpriteFile(), this, [this](Image* image) { didLoadImage(image); });
}

void RoomCardBase::didLoadImage(Image* image) {
    isLoading = false;
    Texture* texture = image ? Texture::create(image) : nullptr;
    if (texture && !thumbnail) showThumbnail(fitToScreen(Sprite::create(texture)));
}

void RoomCardBase::unload() {
    if (std::exchange(isLoading, false)) {
        LMImageHelper::sharedInstance()->unbindLoadImageAsync(getCardSpriteFile(), this);
    }
    if (thumbnail) std::exchange(thumbnail, nullptr)->removeFromParent();
    placeholder->setVisible(true);
}

// The scale

void RoomCardBase::setAutoScale(float newCentreX, float newRange) {
    hasAutoScale = newRange > 0;
    centreX = newCentreX;
    range = newRange;
}

void RoomCardBase::setOriginScale(float scale) {
    originScale = scale;
    setScale(scale);
}

void RoomCardBase::startUpdateScale() {
    if (hasAutoScale) schedule(kTick, 0, [this](float dt) { updateScale(dt); });
}

void RoomCardBase::stopUpdateScale() { unschedule(kTick); }

void RoomCardBase::updateScale(float) {
    if (!hasAutoScale || !getParent()) return;
    const float distance = std::abs(getParent()->toWorld(getPosition()).x - centreX);
    setScale(originScale * (1 - 0.1f * std::min(distance / range, 1.0f)));
}

// Title and buttons

void RoomCardBase::playAction() {
    const RefPtr<RoomCardBase> kept(this);
    const TapCallback copy = callback;
    if (copy) copy(this);
}

void RoomCardBase::addTitle(const std::string& key) {
    const Size size = getContentSize();
    Sprite* band = ScreenUtil::addPicture(this, "RoomSelectAlert/roomname_bg.png", {size.width / 2, size.height - px(57)}, 1);
    band->setAnchor({0.5f, 1});
    const TextLook look{{255, 226, 89, 255}, {182, 87, 34, 255}, 5, {182, 87, 34, 255}, 6};
    auto* name = ScreenUtil::addText(band, key, 70, look, {band->getContentSize().width / 2, px(70)});
    name->setPerfectWidth(band->getContentSize().width * 0.86f);
}

ScaleMenuItem* RoomCardBase::addEnterButton() {
    auto* text = ScreenUtil::createText("Common.Enter", 100, TextEffect::GreenButton);
    auto* button = ScreenUtil::createButton("AlertBase/btn_green.png", text, [this](Ref*) { playAction(); });
    button->setPosition({getContentSize().width / 2, px(100)});
    menu->addChild(button);
    return button;
}

MenuItem* RoomCardBase::addTapArea() {
    MenuItem* area = MenuItem::create([this](Ref*) { playAction(); });
    area->setContentSize(getContentSize());
    area->setPosition(placeholder->getPosition());
    menu->addChild(area);
    return area;
}
