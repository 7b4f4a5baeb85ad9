#pragma once

#include <functional>

#include "desktop/restless/Holdings.h"

// What a button promises for a rewarded video.
struct VideoPromise {
    static const VideoPromise* find();              // the promise of the dialog in front; null when none is known

    const char* dialog;
    int scene;                                      // the number that analytics get for it; 0: not reported
    double seconds;                                 // longest time from the video's end until it is paid
    std::function<bool(const Holdings& before, const Holdings& now)> isKept;
};
