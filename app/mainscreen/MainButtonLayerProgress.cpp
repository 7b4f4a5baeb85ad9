// The bars that tell how far the room is furnished, and what their gifts hold.

#include <utility>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/RoomProgressBar.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardCfg.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

void MainButtonLayer::refreshRoomButtons(RoomData* room, bool animated) {
    for (RoomProgressBar* bar : {progressBar, previewBar}) if (bar) bar->refresh(room, animated);
}

static void fade(Node* node, float seconds, uint8_t opacity) {
    if (!node) return;
    node->stopActions();
    node->run(FadeTo::create(seconds, opacity));
}

void MainButtonLayer::showProgress() { fade(progressBar, 0.2f, 255); }

void MainButtonLayer::hideProgress() { fade(progressBar, 0.4f, 0); }

Vec2 MainButtonLayer::getProgressPosInWorld() const { return progressBar ? getPosInWorld(kButtonProgress) : Vec2(); }

Vec2 MainButtonLayer::getCurrentProgressPosInWorld() const { return progressBar ? progressBar->getFillEndInWorld() : Vec2(); }

ScaleMenuItem* MainButtonLayer::getBoxButton() const { return progressBar ? progressBar->getGift(true) : nullptr; }

static Sprite* createTip(const Vector<RewardCfg*>& rewards) {
    Sprite* tip = SpriteUtil::createWithSpriteFrameName("BuildMainLayer/Tips/bg.png");
    const float apart = rewards.size() > 2 ? 150 : 208;
    float x = tip->getContentSize().width / 2 - px(apart) * static_cast<float>(rewards.size() - 1) / 2;
    for (RewardCfg* reward : rewards) {
        const std::string frame = "BuildMainLayer/Tips/reward_" + std::to_string(reward->getType()) + ".png";
        Sprite* icon = ScreenUtil::addPicture(tip, frame, {x, px(140)});
        const std::string unit = reward->getType() == kRewardUnlimitedLives ? "m" : "";
        auto* count = ScreenUtil::createNumber("x" + std::to_string(reward->getCount()) + unit, 48,
                                               TextLook{{255, 255, 73, 255}, {205, 98, 19, 255}, 4});
        const Size size = icon->getContentSize();
        count->setPosition({size.width / 2, size.height / 2 - px(85)});
        icon->addChild(count);
        x += px(apart);
    }
    return tip;
}

void MainButtonLayer::showBonusTip(bool big) {
    RoomData* room = DataManager::currentUser()->getStoryData()->getCurrentRoomData();
    if (!room || !previewBar) return;
    hideBonusTip();
    const RoomCfg* cfg = room->getRoomCfg();
    if (!cfg || room->isRewardClaimed(cfg->getNoConstantSlotCount())) return;
    const auto& rewards = cfg->getAllRewards();
    const auto entry = rewards.find(big ? cfg->getBigRewardSlot() : cfg->getSmallRewardSlot());
    if (entry == rewards.end()) return;

    const ScaleMenuItem* gift = previewBar->getGift(big);
    bonusTip = createTip(entry->second);
    bonusTip->setPosition(toLocal(gift->getParent()->toWorld(gift->getPosition() - px(0, 220))));
    bonusTip->setScale(0);
    bonusTip->setOpacity(0);
    addChild(bonusTip, 99);
    bonusTip->run(Sequence::create({Together::create({Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut),
                                                      FadeTo::create(0.2f, 255)}),
                                    Delay::create(3), Call::create([this] { hideBonusTip(); })}));
}

void MainButtonLayer::hideBonusTip() {
    if (bonusTip) std::exchange(bonusTip, nullptr)->removeFromParent();
}
