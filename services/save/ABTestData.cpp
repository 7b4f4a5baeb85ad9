#include "services/save/ABTestData.h"

#include "framework/archive/LMCoder.h"
#include "services/save/ChangeField.h"

using namespace lumaro2d;

void ABTestData::encodeWithCoder(LMCoder* coder) {
    if (!isDefaultValue()) coder->encodeIntForKey(tag, "1");
}

void ABTestData::initWithCoder(LMCoder* coder) { tag = ABTestTag(coder->decodeIntForKey("1", kABTestNone)); }

void ABTestData::resetTag(ABTestTag newTag) { changeField(this, tag, newTag); }
