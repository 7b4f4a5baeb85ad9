#include "screw/screen/StairItem.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/config/GameConstants.h"
#include "services/save/rewards/Reward.h"
#include "ui/labels/PrizeCount.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

StairItem* StairItem::create(int level, const Vector<Reward*>& rewards) { return createRef<StairItem>(level, rewards); }

StairItem::~StairItem() = default;

bool StairItem::init(int newLevel, const Vector<Reward*>& newRewards) {
    if (!Node::init()) return false;
    level = newLevel;
    rewards = newRewards;
    setCascadesOpacity(true);
    setAnchor({0.5f, 0.5f});

    Sprite* stair = ScreenUtil::addPicture(this, getStairPicture(), {});
    const Size size = stair->getContentSize();
    setContentSize(size);
    stair->setPosition(size.getMiddle());
    if (!rewards.empty()) addReward();
    return true;
}

// Every third stair is a landing.
std::string StairItem::getStairPicture() const {
    if (level == kGameTotalScrewLevelNum) return "CatClimberLayer/stair_end.png";
    if (level == 1) return "CatClimberLayer/stair_start.png";
    return level % 3 == 1 ? "CatClimberLayer/stair_big.png" : "CatClimberLayer/stair.png";
}

static std::string getIcon(RewardType type) {
    switch (type) {
        case kRewardJewels: return "CatClimberLayer/jewel.png";
        case kRewardUnlimitedLives: return "CatClimberLayer/heart.png";
        case kRewardScrewBooster1:
        case kRewardScrewBooster2:
        case kRewardScrewBooster3:
        case kRewardScrewBooster4:
            return "BuyPropAlert/screwitem_" + std::to_string(type - kRewardScrewBooster1 + 1) + ".png";
        default: return "";
    }
}

// Only the first reward is shown.
void StairItem::addReward() {
    const Reward* reward = rewards.at(0);
    const Size size = getContentSize();
    ScreenUtil::addPicture(this, getIcon(reward->getID()), {size.width / 2, size.height + px(100)})->setScale(0.5f);
    auto* count = lumaro2d::LMLabelSpriteFrame::create(getPrizeCount(reward->getID(), reward->getNum()),
                                                       "CatClimberLayer/BonusNum/");
    count->setPosition({size.width / 2 + px(50), size.height + px(10)});
    addChild(count);
}
