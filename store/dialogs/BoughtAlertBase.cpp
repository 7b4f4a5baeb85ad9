#include "store/dialogs/BoughtAlertBase.h"

#include "store/iap/IAPManager.h"
#include "store/iap/IAPTransaction.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "ui/topbar/HeldReward.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/widgets/RewardFlight.h"

using namespace engine;
using namespace lumaro2d;

BoughtAlertBase::BoughtAlertBase(std::string background, std::vector<std::string> sheets)
    : AlertBase(std::move(background), std::move(sheets)) {}

BoughtAlertBase::~BoughtAlertBase() = default;

void BoughtAlertBase::holdRewards(RewardType type, int count) {
    held.emplace(type, RefPtr<HeldReward>(HeldReward::create(type, count)));
}

void BoughtAlertBase::holdRewards(const Vector<Reward*>& rewards, int quantity) {
    for (const Reward* reward : rewards) holdRewards(reward->getID(), reward->getNum() * quantity);
}

void BoughtAlertBase::showHeldRewards(RewardType type) {
    const auto [first, last] = held.equal_range(type);
    for (auto it = first; it != last; ++it) it->second->arrive();
    held.erase(first, last);
}

void BoughtAlertBase::showAllHeldRewards() {
    for (const auto& [type, reward] : held) reward->arrive();
    held.clear();
}

void BoughtAlertBase::setOrder(IAPTransaction* delivered) { order = delivered; }

void BoughtAlertBase::onExit() {
    AlertBase::onExit();
    if (!order || isDismissing) return;             // else the scene has gone before the player closed the dialog
    showAllHeldRewards();
    IAPManager::sharedInstance()->getUnseenOrders().add(order);
}

void BoughtAlertBase::didDismiss() {
    showAllHeldRewards();
    AlertBase::didDismiss();
}

void BoughtAlertBase::flyJewels(const Vec2& from) {
    if (!jewelItem) return;
    const Vec2 to = toLocal(jewelItem->getWorldJewelIconPosition());
    RewardFlight::fly(this, {.frame = "TopInfoNode/jewel.png", .from = from, .to = to},
                      [this] { showHeldRewards(kRewardJewels); });
    RewardFlight::bump(jewelItem, 0.85f);
}

void BoughtAlertBase::leaveWithSeller() {
    const LMAlertBase* seller = getParentAlert();
    if (!seller) return dismiss();
    if (!seller->getParentAlert()) return popAlert(Animation::Right, Animation::Left);
    const bool isStore = dynamic_cast<const JewelStoreAlert*>(seller);
    if (isStore) popToGrandParentAlert(Animation::Pop, Animation::Pop);
    else popToGrandParentAlert(Animation::Right, Animation::Left);
}
