#include "level/scene/TargetSprite.h"

#include <algorithm>

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/ProgressTimer.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/data/TargetItemData.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr int kBounceTag = 200515;

TargetSprite* TargetSprite::create(TargetItemData* goal) { return createRef<TargetSprite>(goal); }

TargetSprite::TargetSprite() = default;

TargetSprite::~TargetSprite() = default;

bool TargetSprite::init(TargetItemData* goal) {
    if (!goal || !Node::init()) return false;
    targetItem = goal;
    setCascadesOpacity(true);
    setAnchor({0.5f, 0.5f});
    Sprite* icon = SpriteUtil::createWithSpriteFrameName("Target/target_" + std::to_string(goal->getTargetCollectType()) + ".png");
    const Size size = icon->getContentSize();
    setContentSize(size);
    icon->setPosition(size.getMiddle());
    addChild(icon);
    const Vec2 place = Vec2(size.width / 2, 0) + px(47, 8);
    numLabel = lumaro2d::LMLabelSpriteFrame::create(std::to_string(goal->getTargetCollectedNum()), "Target/Num/");
    numLabel->setAnchor({0.5f, 0});
    numLabel->setScale(1.2f);
    numLabel->setPosition(place);
    addChild(numLabel);
    checkmark = ProgressTimer::create(SpriteUtil::createWithSpriteFrameName("Target/checkmark.png"), ProgressTimer::Kind::Bar);
    checkmark->setAnchor({0.5f, 0});
    checkmark->setPosition(place);
    checkmark->setVisible(false);
    addChild(checkmark);
    return true;
}

Node* TargetSprite::getCheckmarkSprite() const { return checkmark; }

void TargetSprite::showRemaining() {
    numLabel->setString(std::to_string(targetItem->getTargetCollectedNum() - arrived));
}

void TargetSprite::collect() {
    constexpr float kShort = 0.15f / kGameSpeedScale, kLong = 0.25f / kGameSpeedScale;
    arrived = std::min(arrived + 1, targetItem->getTargetCollectedNum());
    if (arrived == targetItem->getTargetCollectedNum()) {
        numLabel->setVisible(false);
        checkmark->setVisible(true);
        checkmark->setPercentage(0);
        checkmark->run(ValueTo::create(0.19f / kGameSpeedScale, 0, 100, [this](float percent) { checkmark->setPercentage(percent); }));
        return;
    }
    if (numLabel->findAction(kBounceTag)) {
        if (!isFading) showRemaining();
        return;
    }
    isFading = true;
    numLabel->run(Sequence::create({FadeTo::create(kShort, 0), Call::create([this] {
                                        isFading = false;
                                        showRemaining();
                                    }),
                                    FadeTo::create(kLong, 255)}));
    const auto hop = [](float seconds, float rise) { return Ease::create(MoveBy::create(seconds, px(0, rise)), Easing::sineOut); };
    numLabel->run(Sequence::create({hop(kShort, -40), hop(kLong, 60), hop(kLong, -30), hop(kShort, 10)}))->setTag(kBounceTag);
}
