#include "app/mainscreen/BonusCollectAniDelegate.h"

#include "engine/actions/Actions.h"
#include "engine/base/RefPtr.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/topbar/HeldReward.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/RewardFlight.h"

using namespace engine;

static CollectAniType getType(const Reward* reward) {
    if (reward->getID() == kRewardLife || reward->getID() == kRewardUnlimitedLives) return CollectAniType::Lives;
    if (reward->isHeadFrame()) return CollectAniType::HeadFrame;
    if (reward->isHead()) return CollectAniType::Head;
    if (reward->isPropBooster()) return CollectAniType::Boosters;
    return reward->getID() == kRewardCoins ? CollectAniType::Coins : CollectAniType::Jewels;
}

void BonusCollectAniDelegate::playCollectAni(Node* icon, Reward* reward) {
    if (!icon || !reward) return;
    if (Node* background = icon->getChildByName("BG")) background->setVisible(false);
    if (reward->getID() == kRewardMedal) {
        icon->run(Sequence::create({FadeTo::create(0.2f, 0), RemoveSelf::create()}));
        return;
    }

    constexpr float kArrival = 0.8f;
    const CollectAniType type = getType(reward);
    const Vec2 to = toLocal(getDesPos(type));
    const RefPtr<HeldReward> held(HeldReward::create(reward));
    callAfter(kArrival, [held] { held->arrive(); });
    RewardFlight::bump(getDesNode(type), kArrival);

    if (type != CollectAniType::Jewels && type != CollectAniType::Coins) {
        RewardFlight::fly(this, icon, {.to = to, .scale = isOfProfile(type) ? 0.5f : 1, .trail = type != CollectAniType::HeadFrame},
                          nullptr);
        return;
    }
    const Vec2 from = toLocal(NodeUtil::getWorldMiddle(icon));
    const bool coins = type == CollectAniType::Coins;
    icon->setVisible(false);
    RewardFlight::fly(this, {.frame = coins ? "TopInfoNode/coin.png" : "TopInfoNode/jewel.png", .from = from, .to = to,
                             .interval = 0.08f, .seconds = 0.7f, .fadeIn = 0, .sparkles = true}, nullptr);
    if (coins) callAfter(0.1f, [] { SoundManager::playEffect(kSoundCoinFly); });
}
