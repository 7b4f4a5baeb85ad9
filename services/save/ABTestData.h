#pragma once

#include "framework/archive/LMCoding.h"

enum ABTestTag : int {
    kABTestNone = -1,
    kABTestDefault = 0,
};

// The group that an A/B test put the player in.
class ABTestData : public lumaro2d::LMCoding {
public:
    ABTestData() = default;
    explicit ABTestData(ABTestTag tag) : tag(tag) {}

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isDefaultValue() const { return tag == kABTestNone; }

    ABTestTag getTag() const { return tag; }
    void resetTag(ABTestTag newTag);

private:
    ABTestTag tag = kABTestNone;
};
