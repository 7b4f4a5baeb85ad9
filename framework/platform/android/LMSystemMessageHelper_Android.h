#pragma once

#include <string>

namespace lumaro2d {

// The Java side of `LMSystemMessage`.
class LMSystemMessageHelper_Android {
public:
    static void showMessage(const std::string& message);
};

}  // namespace lumaro2d
