#pragma once

#include "level/model/elements/ElementCfg.h"

// A piece for which a level gives only the type: "14" is water.
class PlainCfg : public ElementCfg {
public:
    std::string getCfgCode() const override { return getTypeCode(); }
};
