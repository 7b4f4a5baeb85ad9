#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "store/dialogs/BoughtAlertBase.h"

class IAPTransaction;

// Shows the rewards of a special offer that was bought. A tap anywhere closes it. On a main screen the rewards then
// fly to their counters.
class SpecialOfferRewardsAlert : public BoughtAlertBase {
public:
    static SpecialOfferRewardsAlert* create(IAPTransaction* transaction);       // null without a transaction
    explicit SpecialOfferRewardsAlert(IAPTransaction* transaction);
    ~SpecialOfferRewardsAlert() override;

    void closeAction(engine::Ref* sender) override;
    void didDismiss() override;
    float alertContainerScale() override { return 1; }      // its parts have their own scale in narrow windows

    std::function<void(SpecialOfferRewardsAlert*)> collectedCallback;           // called once the dialog has gone

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    void addReward(Reward* reward, const engine::Vec2& place);
    static std::vector<engine::Vec2> getPlaces(int count);                      // offsets from the middle

    engine::Vector<Reward*> rewards;
    std::vector<std::pair<engine::RefPtr<engine::Sprite>, engine::RefPtr<Reward>>> icons;
};
