#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {

// A reading of the device's boot clock, which also counts while the device sleeps and which the player can't set.
class LMDateBoot : public engine::Ref {
public:
    static LMDateBoot* now();

    LMDateBoot();

    double getSeconds() const { return seconds; }           // negative: the device has no such clock

private:
    double seconds;
};

}  // namespace lumaro2d
