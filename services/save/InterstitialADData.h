#pragma once

#include "framework/archive/LMCoding.h"
#include "services/config/GameTypes.h"

// Decides when an interstitial ad is due: at 100 points. Finished levels add points, except the first levels.
class InterstitialADData : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isDefaultValue() const { return value == 0; }

    int getInterstitialValue(LevelScene scene, int level, bool win);        // the points of one level
    void addInterstitialValue(LevelScene scene, int level, bool win);       // also loads an ad if one may be due soon
    bool canShowInterstitialAd() const { return value > 99; }
    void reset();                                                           // back to no points, after an ad was shown

private:
    int value = 0;
    bool prepared = false;                  // an ad was requested in this run
};
