#include "services/save/InterstitialADData.h"

#include "framework/archive/LMCoder.h"
#include "services/save/ChangeField.h"

using namespace lumaro2d;

void InterstitialADData::encodeWithCoder(LMCoder* coder) {
    if (value > 0) coder->encodeIntForKey(value, "1");
}

void InterstitialADData::initWithCoder(LMCoder* coder) { value = coder->decodeIntForKey("1"); }

void InterstitialADData::reset() { changeField(this, value, 0); }
