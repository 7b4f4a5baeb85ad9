#include "services/save/CurrencyData.h"

void CurrencyData::reward(int n, bool display) {
    count += n;
    if (display && flying.isShowingCopy()) displayCount += n;
    dataChanged();
}

bool CurrencyData::use(int n, bool display) {
    if (count < n) return false;
    reward(-n, display);
    return true;
}

void CurrencyData::changeToDisplayTemp() {
    if (flying.isShowingCopy()) return;
    displayCount = count;
    flying.showCopy();
}

void CurrencyData::addDisplayRewardTemp(Reward* reward) { flying.add(reward); }

void CurrencyData::finishDisplayRewardTemp(Reward* reward) {
    if (!reward) return;
    if (flying.isShowingCopy() && reward->getID() == type) rewardTemp(reward->getNum());
    flying.arrived(reward);
}

void CurrencyData::finishTempDisplay() { flying.finish(); }
