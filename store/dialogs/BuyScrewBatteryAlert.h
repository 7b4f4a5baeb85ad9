#pragma once

#include <functional>
#include <string>

#include "store/dialogs/BuyRefillAlertBase.h"

// Battery for the screw levels, for jewels, for a video or without limit for money.
class BuyScrewBatteryAlert : public BuyRefillAlertBase {
public:
    static BuyScrewBatteryAlert* create(const std::string& source);             // names the screen that opens it
    explicit BuyScrewBatteryAlert(const std::string& source);

    void playAction(engine::Ref* sender) override;  // only the treasure room has something to play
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
