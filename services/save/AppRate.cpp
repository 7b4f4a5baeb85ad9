#include "services/save/AppRate.h"

#include "framework/archive/LMCoder.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/ChangeField.h"

using namespace lumaro2d;

void AppRate::encodeWithCoder(LMCoder* coder) {
    if (count != 0) coder->encodeIntForKey(count, "1");
    if (lastLevel != 1) coder->encodeIntForKey(lastLevel, "2");
}

void AppRate::initWithCoder(LMCoder* coder) {
    count = coder->decodeIntForKey("1", count);
    lastLevel = coder->decodeIntForKey("2", lastLevel);
}

void AppRate::setAutoPopRateCount(int newCount) { changeField(this, count, newCount); }
void AppRate::setLastAutoPopRateLevel(int level) { changeField(this, lastLevel, level); }

bool AppRate::shouldAutoPopRateAlert(int level) {
    if (count < 0 || count >= FirebaseConfig::getUserRateTotalCount()) return false;
    if (count == 0) return level >= FirebaseConfig::getUserRateStartLevel();
    return level - lastLevel >= FirebaseConfig::getUserRateLevelStep();
}
