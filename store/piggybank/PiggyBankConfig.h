#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMArray;
}

// Stand-in with what the services need of this class, until its owner writes it.
class PiggyBankConfig : public engine::Ref {
public:
    explicit PiggyBankConfig(lumaro2d::LMArray*) {}
};
