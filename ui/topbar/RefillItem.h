#pragma once

#include <string>

#include "ui/topbar/CounterItem.h"

class RefillData;

// A counter of something that time refills. It counts down to the next unit, or to the end of an unlimited period, and
// is brought up to date every second while it does.
class RefillItem : public CounterItem {
public:
    void startUpdating();
    void stopUpdating();
    void updateCoolTime(float dt);

    virtual void videoDidCache(lumaro2d::LMEvent* event);
    virtual void languageChanged(lumaro2d::LMEvent* event);

    // "12m05", or "1m02m05" from an hour on. The picture named "m" shows a colon.
    static std::string getTimeText(double seconds);

    void onEnter() override;

protected:
    virtual RefillData* getRecord() const = 0;
    virtual int getRemainingVideos() const = 0;     // how many are left today
    bool shouldRemindOfVideo() override;
};
