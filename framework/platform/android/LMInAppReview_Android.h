#pragma once

namespace lumaro2d {

// The calls to the Java class "Lumaro2D/Utility/LMInAppReview".
class LMInAppReview_Android {
public:
    static bool isSupportInAppReview();
    static void prepare();
    static bool tryToShow();
};

}  // namespace lumaro2d
