#pragma once

#include "framework/archive/LMCoding.h"

// Stand-in with what the services need of this class, until its owner writes it.
class DailyBonusData : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder*) override {}
    void initWithCoder(lumaro2d::LMCoder*) override {}
    void save() {}
};
