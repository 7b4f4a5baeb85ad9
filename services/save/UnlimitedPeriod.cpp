#include "services/save/UnlimitedPeriod.h"

void UnlimitedPeriod::extend(double now, double seconds) {
    if (isRunning(now)) {
        end += seconds;
        return;
    }
    const double kept = begin > now && end > begin ? end - begin : 0;
    begin = now;
    end = now + kept + seconds;
}
