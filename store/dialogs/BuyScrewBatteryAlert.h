#pragma once

#include <functional>
#include <string>

#include "store/dialogs/BuyRefillAlertBase.h"

// Sells battery points of the screw levels for jewels or a video, or without limit for money.
class BuyScrewBatteryAlert : public BuyRefillAlertBase {
public:
    static BuyScrewBatteryAlert* create(const std::string& source);             // names the screen that opens it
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
