#include "ui/widgets/RewardBubble.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/rewards/Reward.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/PrizeCount.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

RewardBubble* RewardBubble::create(const Look& look, const Vector<Reward*>& rewards) {
    return createRef<RewardBubble>(look, rewards);
}

bool RewardBubble::init(const Look& look, const Vector<Reward*>& rewards) {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    Sprite* bubble = SpriteUtil::createWithSpriteFrameName(look.bubble);
    const Size size = bubble->getContentSize();
    setContentSize(size);
    bubble->setPosition(size.getMiddle());
    addChild(bubble);

    const float rowWidth = px(look.step) * static_cast<float>(rewards.size() - 1);
    float x = look.firstX > 0 ? px(look.firstX) : (size.width - rowWidth) / 2;
    for (const Reward* reward : rewards) {
        Sprite* icon = ScreenUtil::addPicture(bubble, look.icon(reward), {x, px(look.iconY)});
        icon->setCascadesOpacity(true);
        if (reward->getID() != kRewardMedal) icon->setScale(look.iconScale);        // the medal's picture is small
        if (!look.unlimited.empty() && reward->isUnlimitedPropBooster()) {
            ScreenUtil::addPicture(icon, look.unlimited,
                                   icon->getContentSize().getMiddle() + px(look.unlimitedX, look.unlimitedY));
        }
        const std::string text = getPrizeCount(reward->getID(), reward->getNum());
        const TextLook font{{255, 255, 73}, {205, 98, 19}, 4};
        Node* count = nullptr;
        if (look.digits.empty()) count = ScreenUtil::createNumber(text, look.countSize, font);
        else count = lumaro2d::LMLabelSpriteFrame::create(text, look.digits);
        count->setPosition({x, px(look.countY)});
        bubble->addChild(count);
        x += px(look.step);
    }
    return true;
}

void RewardBubble::popIn() {
    setScale(0);
    setOpacity(0);
    run(Together::create({Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut), FadeTo::create(0.2f, 255)}));
}

void RewardBubble::popOut() {
    if (isLeaving) return;
    isLeaving = true;
    stopActions();
    run(Sequence::create({Together::create({ScaleTo::create(0.1f, 0.3f), FadeTo::create(0.1f, 0)}), RemoveSelf::create()}));
}
