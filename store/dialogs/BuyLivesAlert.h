#pragma once

#include <functional>
#include <string>

#include "store/dialogs/BuyRefillAlertBase.h"

// Sells lives: a refill for jewels, one life for a video, or a time of unlimited lives for real money.
class BuyLivesAlert : public BuyRefillAlertBase {
public:
    // The source names the screen that opens it: "BuildMainLayer", "BuildMainLayer_AutoPop", "TreasureChallengeLayer",
    // "BeginLevelAlert" or "FailAlert".
    static BuyLivesAlert* create(const std::string& source);
    explicit BuyLivesAlert(const std::string& source);

    void playAction(engine::Ref* sender) override;
    void videoAdsDidCompletedCallback(engine::Ref* sender) override;
    void rewardVideoLife();

    std::function<void()> playCallback;             // called by the play button in the treasure room

protected:
    RefillData* getRecord() const override;
    void updateRecord() override;
    double getSecondsToNext() const override;
    int getVideosLeft() const override;
    double getVideoWait() const override;

private:
    void startNextLevel();
};
