#pragma once

#include "level/model/elements/ElementCfg.h"

// A piece of which a level gives the hits that it takes: "303" is luggage for three.
class HitsCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

protected:
    int level = 1;
};
