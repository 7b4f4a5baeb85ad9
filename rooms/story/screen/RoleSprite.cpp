#include "rooms/story/screen/RoleSprite.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "rooms/story/ScenarioStepCfg.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

RoleSprite* RoleSprite::create(RoleType type, int index, bool isLeft) {
    return createRef<RoleSprite>(type, index, isLeft);
}

std::string RoleSprite::getTextureName(RoleType type, int index) {
    return "Scenario/Role" + std::to_string(type) + "/" + std::to_string(index) + ".webp";
}

bool RoleSprite::init(RoleType newType, int newIndex, bool left) {
    if (!Node::init()) return false;
    type = newType;
    index = newIndex;
    isLeft = left;
    picture = SpriteUtil::create(type == kRoleNone ? "" : getTextureName());
    picture->setFlippedX(isLeft);

    const Size size = picture->getContentSize();
    const Vec2 centre = size.getMiddle();
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setCascadesColor(true);
    picture->setPosition(centre);
    addChild(picture);
    return true;
}

void RoleSprite::setRoleScale(float scale) {
    originScale = scale;
    setScale(scale);
}

void RoleSprite::changeToIndex(int newIndex) {
    if (newIndex == index) return;
    index = newIndex;
    picture->setTexture(getTextureName());
}

void RoleSprite::focus(bool animated) { setLit(true, animated); }

void RoleSprite::unfocus(bool animated) { setLit(false, animated); }

void RoleSprite::setLit(bool on, bool animated) {
    constexpr int kLightTag = 230718;
    constexpr float kBack = 0.96f, kSeconds = 0.2f;
    if (on == focused) return;
    focused = on;
    stopAction(kLightTag);
    const float scale = on ? originScale : kBack * originScale;
    const Color3 color = on ? kWhite : kGrey;
    if (animated) {
        run(Together::create({Ease::create(ScaleTo::create(kSeconds, scale), Easing::sineInOut),
                              TintTo::create(kSeconds, color)}))
            ->setTag(kLightTag);
        return;
    }
    setScale(scale);
    setColor(color);
}
