#pragma once

#include <map>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "services/save/rewards/Reward.h"
#include "ui/dialogs/AlertBase.h"

class HeldReward;

// A dialog that shows what a purchase has brought. The player has it already; the counters follow when it flies to them
// or, at the latest, when the dialog has gone.
class BoughtAlertBase : public AlertBase {
public:
    ~BoughtAlertBase() override;

    void didDismiss() override;

protected:
    explicit BoughtAlertBase(std::string background = "", std::vector<std::string> sheets = {});

    void hold(RewardType type, int count);
    void hold(const engine::Vector<Reward*>& rewards, int quantity);
    void arrive(RewardType type);                   // lets the counter show the held rewards of this type
    void arriveAll();

    // Lets jewels fly from a place in this dialog to its jewel counter, if that is shown.
    void flyJewels(const engine::Vec2& from);

    // Returns to where the player wanted to pay something: to the dialog that opened the seller, else to the seller.
    void leaveWithSeller();

private:
    std::multimap<RewardType, engine::RefPtr<HeldReward>> held;
};
