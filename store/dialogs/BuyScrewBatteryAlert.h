#pragma once

#include <functional>
#include <string>

#include "store/dialogs/BuyRefillAlertBase.h"

// Sells points of the battery that screw levels use up: a refill for jewels, ten points for a video, or a time without
// limit for real money.
class BuyScrewBatteryAlert : public BuyRefillAlertBase {
public:
    static BuyScrewBatteryAlert* create(const std::string& source);             // `source`: the screen that opens it
    explicit BuyScrewBatteryAlert(const std::string& source);

    void playAction(engine::Ref* sender) override;  // calls `playCallback`, but only in the treasure room
    void videoAdsDidCompletedCallback(engine::Ref* sender) override;
    void rewardVideoBattery();

    std::function<void()> playCallback;

protected:
    RefillData* getRecord() const override;
    void updateRecord() override;
    double getSecondsToNext() const override;
    int getVideosLeft() const override;
    double getVideoWait() const override;
    engine::Node* createVideoIcon() override;
};
