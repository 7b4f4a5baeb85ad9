#pragma once

namespace lumaro2d {

// The Java side of `LMInAppReview`.
class LMInAppReview_Android {
public:
    static bool isSupportInAppReview();
    static void prepare();
    static bool tryToShow();
};

}  // namespace lumaro2d
