#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/PlainCfg.h"

class ButterCfg : public PlainCfg {};

// Spreads under the pieces until hits clear it. No goal counts it.
class ButterData : public ClearableElementData {
public:
    static ButterData* create(ButterCfg* cfg) { return createWithCfg<ButterData>(cfg); }
    ButterData() : ElementData(kElementButter) {}

    std::string getFrameName() const override { return "GameElement/butter.png"; }
};
