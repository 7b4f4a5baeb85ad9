#include "services/save/ScrewBatteryData.h"

#include "services/config/GameConstants.h"

ScrewBatteryData::ScrewBatteryData()
    : RefillData({kScrewBatteryMax, kScrewBatteryRefillTime, kScrewBatteryCost, kRewardScrewBattery,
                  &Reward::getIsBatteryOverMax}) {}

bool ScrewBatteryData::use() {
    updateBattery();
    return spend();
}
