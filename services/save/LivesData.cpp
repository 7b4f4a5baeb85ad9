#include "services/save/LivesData.h"

#include "framework/archive/LMCoder.h"

using namespace lumaro2d;

LivesData::LivesData() : RefillData({5, 1800, 1, kRewardLife, &Reward::getIsLivesOverMax}) {}

void LivesData::encodeWithCoder(LMCoder* coder) {
    RefillData::encodeWithCoder(coder);
    if (lifeToReturn) coder->encodeBoolForKey(true, "5");
    if (returnOverMax) coder->encodeBoolForKey(true, "6");
}

void LivesData::initWithCoder(LMCoder* coder) {
    RefillData::initWithCoder(coder);
    lifeToReturn = coder->decodeBoolForKey("5");
    returnOverMax = coder->decodeBoolForKey("6");
}

bool LivesData::isDefaultValue() { return RefillData::isDefaultValue() && !lifeToReturn; }

bool LivesData::use() {
    updateLives();
    finishLivesReturn();
    returnOverMax = false;

    const int before = real.count;
    const bool allowed = spend();
    if (real.count < before) {
        lifeToReturn = true;
        returnOverMax = before > getMaxNum();
    }
    return allowed;
}

void LivesData::finishLivesReturn() {
    if (!lifeToReturn) return;
    lifeToReturn = false;
    dataChanged();
}

void LivesData::checkLivesReturn() {
    if (!lifeToReturn) return;
    finishLivesReturn();
    reward(1, returnOverMax, true);
}
