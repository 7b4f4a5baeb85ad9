#pragma once

namespace lumaro2d {

// The call to the Java class "Lumaro2D/Date/LMDateBoot".
class LMDateBoot_Android {
public:
    static double getSystemRealUpTime();                    // 0 from a host that can't tell
};

}  // namespace lumaro2d
