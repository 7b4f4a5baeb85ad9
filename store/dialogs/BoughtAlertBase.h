#pragma once

#include <map>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "services/save/rewards/Reward.h"
#include "ui/dialogs/AlertBase.h"

class HeldReward;
class IAPTransaction;

// A dialog that shows what a purchase has brought. The player owns it already, but the counters on screen show it only
// when it has flown to them or, at the latest, when the dialog has closed.
class BoughtAlertBase : public AlertBase {
public:
    ~BoughtAlertBase() override;

    void setOrder(IAPTransaction* delivered);       // the order that this dialog is about
    void onExit() override;
    void didDismiss() override;

protected:
    explicit BoughtAlertBase(std::string background = "", std::vector<std::string> sheets = {});

    // Keeps the counters from showing these rewards until `showHeldRewards`.
    void holdRewards(RewardType type, int count);
    void holdRewards(const engine::Vector<Reward*>& rewards, int quantity);
    void showHeldRewards(RewardType type);
    void showAllHeldRewards();

    // Lets jewels fly from a place in this dialog to its jewel counter, if that is shown.
    void flyJewels(const engine::Vec2& from);

    // Closes this dialog and the one that sold the purchase, and returns to the dialog that had opened the seller. If
    // there is none, the seller stays.
    void leaveWithSeller();

private:
    engine::RefPtr<IAPTransaction> order;           // null when the player has seen it, or the purchase has failed
    std::multimap<RewardType, engine::RefPtr<HeldReward>> held;
};
