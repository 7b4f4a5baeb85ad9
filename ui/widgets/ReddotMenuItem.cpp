#include "ui/widgets/ReddotMenuItem.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

ReddotMenuItem* ReddotMenuItem::create(Sprite* normal, Sprite* selected, ReddotType type, const Callback& callback,
                                       bool idle) {
    return createRef<ReddotMenuItem>(normal, selected, type, callback, idle);
}

ReddotMenuItem* ReddotMenuItem::create(Sprite* normal, Sprite* selected, Sprite* disabled, ReddotType type,
                                       const Callback& callback, bool idle) {
    return createRef<ReddotMenuItem>(normal, selected, disabled, type, callback, idle);
}

bool ReddotMenuItem::init(Sprite* normal, Sprite* selected, ReddotType type, const Callback& callback, bool idle) {
    return init(normal, selected, nullptr, type, callback, idle);
}

bool ReddotMenuItem::init(Sprite* normal, Sprite* selected, Sprite* disabled, ReddotType type,
                          const Callback& callback, bool idle) {
    frameLoader.load("AlertBase/AlertBase", LMTextureFormat::PvrCcz);
    if (!ScaleMenuItem::init(normal, selected, disabled, callback, idle)) return false;

    if (type == ReddotType::Animated) {
        badge = animatedBadge = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::ReddotAni);
    } else {
        badge = SpriteUtil::createWithSpriteFrameName("AlertBase/reddot.png");
    }
    if (!badge) return true;
    addChild(badge, 10);
    setReddotPos(px(232, 247));
    setReddotVisiable(true, "t");
    return true;
}

void ReddotMenuItem::setReddotVisiable(bool visible, const std::string& text) {
    if (badge) badge->setVisible(visible);
    if (!animatedBadge || text == badgeText) return;
    badgeText = text;
    animatedBadge->setSkin(text);
    animatedBadge->play("Num", true);
}

void ReddotMenuItem::setReddotPos(const Vec2& position) {
    if (badge) badge->setPosition(position);
}

void ReddotMenuItem::setReddotScale(float scale) {
    if (badge) badge->setScale(scale);
}
