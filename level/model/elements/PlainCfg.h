#pragma once

#include "level/model/elements/ElementCfg.h"

// A piece of which a level says no more than its kind: "14" is water.
class PlainCfg : public ElementCfg {
public:
    std::string getCfgCode() const override { return getTypeCode(); }
};
