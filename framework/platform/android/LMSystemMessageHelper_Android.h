#pragma once

#include <string>

namespace lumaro2d {

// The call to the Java class "Lumaro2D/Utility/LMSystemMessageHelper".
class LMSystemMessageHelper_Android {
public:
    static void showMessage(const std::string& message);
};

}  // namespace lumaro2d
