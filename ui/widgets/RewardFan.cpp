#include "ui/widgets/RewardFan.h"

#include <cmath>
#include <numbers>
#include <string>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/rewards/Reward.h"
#include "ui/labels/PrizeCount.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

static void addCount(Node* layer, const Reward* reward, const Vec2& position, float delay) {
    auto* count =
        LMLabelSpriteFrame::create(getPrizeCount(reward->getID(), reward->getNum()), "BuildMainLayer/Bonus/Num/");
    const float scale = DeviceUtil::getMainButtonScaleForPad();
    count->setAnchor({0.5f, 0.5f});
    count->setPosition(position);
    count->setScale(0.001f);
    count->setVisible(false);
    layer->addChild(count);
    count->run(Sequence::create({Delay::create(delay), Show::create(),
                                 Ease::create(ScaleTo::create(0.1f, scale * 1.1f), Easing::sineOut),
                                 Ease::create(ScaleTo::create(0.1f, scale), Easing::sineIn)}));
}

Sprite* RewardFan::add(Node* layer, const Reward* reward, int index, int total, const Vec2& box, float delay) {
    constexpr float kDegreesApart = 20, kDelayBetween = 0.05f, kFloatDistance = 8;
    const Size window = Director::getWindowSize();
    const float steps = static_cast<float>(total - 1) / 2 - static_cast<float>(index);      // to the left of the middle
    const float angle = (90 + kDegreesApart * steps) * std::numbers::pi_v<float> / 180;
    const Vec2 direction(std::cos(angle), std::sin(angle)), centre(window.width * 0.5f, window.height * 0.1f);
    const Vec2 end = centre + direction * window.height * 0.65f, beyond = end + direction * px(10);
    const Vec2 away = normalizedOrZero(end - box) * px(kFloatDistance);
    delay += kDelayBetween * static_cast<float>(index);

    const auto frame = "BuildMainLayer/Bonus/" + std::to_string(reward->getDisplayRewardID()) + ".png";
    Sprite* icon = ScreenUtil::addPicture(layer, frame, box);
    if (reward->isUnlimitedPropBooster()) ScreenUtil::addPicture(icon, "BuildMainLayer/Bonus/plus.png", px(233, 96));
    icon->setScale(0.3f);
    icon->setVisible(false);
    auto* fly = Together::create({Ease::create(MoveTo::create(0.25f, beyond), Easing::quarticOut),
                                  ScaleTo::create(0.25f, 1)});
    const auto startFloating = [icon, away] {
        icon->run(Forever::create(Sequence::create({MoveBy::create(1, away), MoveBy::create(1, -away)})));
    };
    icon->run(Sequence::create({Delay::create(delay), Show::create(), fly,
                                Ease::create(MoveTo::create(0.3f, end), Easing::sineInOut),
                                Call::create(startFloating)}));
    addCount(layer, reward, end - px(0, 200), delay + 0.25f);
    return icon;
}
