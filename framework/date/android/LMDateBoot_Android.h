#pragma once

namespace lumaro2d {

// The Java side of `LMDateBoot`.
class LMDateBoot_Android {
public:
    static double getSystemRealUpTime();                    // 0 from a host that can't tell
};

}  // namespace lumaro2d
