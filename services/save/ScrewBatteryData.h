#pragma once

#include "services/save/RefillData.h"

// The battery that levels of the screw mode use up: 100 points at most from the timer, one back every three minutes.
class ScrewBatteryData : public RefillData {
public:
    ScrewBatteryData();

    void updateBatteryReal() { updateReal(); }
    void updateBatteryTemp() { updateTemp(); }
    void updateBattery() { updateBoth(); }
    int getBatteryReal() const { return real.count; }
    double getDisplayNextBatteryTime() const { return getDisplayNextTime(); }

    bool use();                                 // takes 10 points; false when there are fewer

private:
    void updateAfterTempReward() override { updateReal(); }
};
