#pragma once

#include "app/tasks/MainTaskDialog.h"

class SpecialOfferRewardsAlert;

// Shows a new special offer. When the player buys it, the task goes on until the rewards have been collected.
class MainTaskSpecialOffer : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskSpecialOffer(MainLayerBase* layer, Completed completed);
    ~MainTaskSpecialOffer() override;

    void run() override;
    void clear() override;

private:
    void follow(SpecialOfferRewardsAlert* next);

    engine::RefPtr<SpecialOfferRewardsAlert> rewards;
};
