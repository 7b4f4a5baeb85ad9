#pragma once

#include <functional>

#include "desktop/restless/Holdings.h"

// What a button promises for a rewarded video.
struct VideoPromise {
    static const VideoPromise* find();              // of the dialog in front; null when none is known

    const char* dialog;
    int scene;                                      // as analytics hear it; 0: they hear nothing
    double seconds;                                 // from the video's end until it is paid
    std::function<bool(const Holdings& before, const Holdings& now)> isKept;
};
