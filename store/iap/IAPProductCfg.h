#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

// Stand-in with what the services need of this class, until its owner writes it.
class IAPProductCfg : public engine::Ref {
public:
    explicit IAPProductCfg(lumaro2d::LMDictionary*) {}
    float getPriceInUSD() const { return 0; }
};
