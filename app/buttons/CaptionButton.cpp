#include "app/buttons/CaptionButton.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/ClockText.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

CaptionButton* CaptionButton::create(const std::string& frame, const std::string& key, const TextSizes& sizes,
                                     const Callback& callback) {
    return createRef<CaptionButton>(frame, key, sizes, callback);
}

bool CaptionButton::init(const std::string& frame, const std::string& key, const TextSizes& sizes,
                         const Callback& callback) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName(frame);
    if (!ReddotMenuItem::init(picture, nullptr, ReddotType::Animated, callback, false)) return false;
    setReddotPos(getBadgePosition());
    caption = ScreenUtil::addText(this, key, sizes, TextEffect::Amber, px(117, 37));
    caption->setPerfectWidth(px(180));
    return true;
}

void CaptionButton::showTimeLeft(int seconds) {
    const bool waits = seconds > 0;
    caption->setVisible(!waits);
    if (clock) clock->setVisible(waits);
    if (!waits) return;
    if (!clock) {
        clock = ScreenUtil::createNumber("00:00:00", 46, TextLook{kPlateText});
        clock->setPosition(px(117, 37));
        addChild(clock);
    }
    clock->setString(getClockText(seconds));
}

Vec2 CaptionButton::getBadgePosition() { return {TextSizes(20, {{LMLanguageType::Arabic, 216}}).get(), px(204)}; }
