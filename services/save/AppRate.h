#pragma once

#include "framework/archive/LMCoding.h"

// When the prompt to rate the game opened by itself, and whether it is due again.
class AppRate : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    int getAutoPopRateCount() const { return count; }
    void setAutoPopRateCount(int newCount);
    int getLastAutoPopRateLevel() const { return lastLevel; }
    void setLastAutoPopRateLevel(int level);
    bool shouldAutoPopRateAlert(int level);

private:
    int count = 0;
    int lastLevel = 1;
};
