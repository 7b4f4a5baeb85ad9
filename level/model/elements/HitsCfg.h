#pragma once

#include "level/model/elements/ElementCfg.h"

// A piece for which a level gives only the number of hits that it takes: "303" is luggage (03) that takes three.
class HitsCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

protected:
    int level = 1;
};
