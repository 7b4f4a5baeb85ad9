#include "services/save/ScrewBatteryData.h"

#include "services/config/GameConstants.h"

ScrewBatteryData::ScrewBatteryData()
    : RefillData({kScrewBatteryMax, kScrewBatteryRefillTime, kScrewBatteryCost, kRewardScrewBattery,
                  &Reward::getIsBatteryOverMax}) {}

void ScrewBatteryData::updateBattery() {
    updateReal();
    updateTemp();
}

bool ScrewBatteryData::use() {
    updateBattery();
    return spend();
}
