#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/PlainCfg.h"

class PhonographCfg : public PlainCfg {};

// Gives a disc with every hit and is never used up.
class PhonographData : public ClearableElementData {
public:
    static PhonographData* create(PhonographCfg* cfg) { return createWithCfg<PhonographData>(cfg); }
    PhonographData() : ElementData(kElementPhonograph) { setCanClearByNearMatch(true); }

    std::string getFrameName() const override { return "GameElement/Phonograph/phonograph.png"; }
    std::string getCollectFrameName() const override { return "GameElement/Phonograph/disc.png"; }
    TargetCollectType getGoal() const override { return kTargetPhonograph; }
    int getMaxedTargeted() const override { return 9999; }
};
