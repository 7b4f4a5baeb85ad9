#pragma once

#include <functional>

namespace lumaro2d {

// The store's own form for a review, shown over the game.
class LMInAppReview {
public:
    static bool isSupportInAppReview();
    static void prepare();

    // Asks the platform to show the form; false when it refuses. `onComplete` is called once, when the player has
    // finished with the form. A later `tryToShow` replaces it.
    static bool tryToShow(std::function<void()> onComplete);
    static void onCompleted();

private:
    static std::function<void()> m_onComplete;
};

}  // namespace lumaro2d
