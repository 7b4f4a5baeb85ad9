#include "services/save/CurrencyData.h"

void CurrencyData::reward(int n, bool display) {
    count += n;
    if (display && flying.isHoldingBack()) displayCount += n;
    dataChanged();
}

bool CurrencyData::use(int n, bool display) {
    if (count < n) return false;
    reward(-n, display);
    return true;
}

void CurrencyData::changeToDisplayTemp() {
    if (flying.isHoldingBack()) return;
    displayCount = count;
    flying.holdBack();
}

void CurrencyData::addDisplayRewardTemp(Reward* reward) { flying.add(reward); }

void CurrencyData::finishDisplayRewardTemp(Reward* reward) {
    if (!reward) return;
    if (flying.isHoldingBack() && reward->getID() == type) rewardTemp(reward->getNum());
    flying.arrived(reward);
}

void CurrencyData::finishTempDisplay() { flying.finish(); }
