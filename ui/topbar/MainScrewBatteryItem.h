#pragma once

#include "ui/topbar/RefillItem.h"

class RoundEndProgress;

// The battery counter of the screw mode: a bar with the charge, below it the time to the next point. During an
// unlimited period the battery sparks and the time that is left takes the number's place.
class MainScrewBatteryItem : public RefillItem {
public:
    static constexpr const char* kEventScrewBatteryChanged = "kEventScrewBatteryChanged";

    static MainScrewBatteryItem* create(const Callback& callback, bool hidePlus);

    using RefillItem::init;
    virtual bool init(const Callback& callback, bool hidePlus);

    // Call this after a change of the battery: it updates all battery counters on screen.
    static void notifyScrewBatteryChanged();
    void updateScrewBattery();
    void refresh() override { updateScrewBattery(); }
    virtual void screwBatteryChanged(lumaro2d::LMEvent* event);

    engine::Sprite* getScrewBatteryIcon() const { return batteryIcon; }
    engine::Vec2 getWorldScrewBatteryIconPosition() const;

    void onEnter() override;

protected:
    RefillData* getRecord() const override;
    int getRemainingVideos() const override;

private:
    engine::Vec2 getBarPosition() const;
    void showCharge(int charge, int maximum, bool unlimited);
    void showUnlimited(bool on, double seconds);
    void showRefillTime(bool on, double seconds);
    UISpineAnimation* addAnimation(const char* clip, const engine::Vec2& position, int z);

    engine::Sprite* batteryIcon = nullptr;

    // Null until first needed.
    RoundEndProgress* progressBar = nullptr;
    lumaro2d::LMLabelSpriteFrame* numberLabel = nullptr;
    lumaro2d::LMLabelSpriteFrame* unlimitedTimeLabel = nullptr;
    lumaro2d::LMLabelSpriteFrame* refillTimeLabel = nullptr;
    UISpineAnimation* flashAnimation = nullptr;
    UISpineAnimation* lightAnimation = nullptr;
};
