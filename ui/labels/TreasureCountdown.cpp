#include "ui/labels/TreasureCountdown.h"

#include "framework/date/LMDate.h"
#include "framework/date/LMDateOnline.h"
#include "framework/resolution/Px.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr const char* kTick = "updateTime";

// The word for "finished" gets a smaller font in the languages in which it is long.
static TimeLeftLook getLook(float fontSize, float maxWidth, const TreasureCountdown::StyleLabel& style) {
    const float size = fontSize / px(1), share = size / 55;
    const TextSizes finished(size, {{Russian, 38 * share}, {{Portuguese, Spanish}, 48 * share}, {Italian, 49 * share},
                                    {Vietnamese, 42 * share}, {Turkish, 45 * share}, {Thai, 52 * share}});
    return {.number = size, .unit = size, .finished = finished, .hourGap = 16, .maxWidth = maxWidth, .style = style};
}

TreasureCountdown* TreasureCountdown::create(double endDate, float fontSize, float maxWidth,
                                             const StyleLabel& styleLabel) {
    return createRef<TreasureCountdown>(endDate, fontSize, maxWidth, styleLabel);
}

bool TreasureCountdown::init(double date, float fontSize, float maxWidth, const StyleLabel& style) {
    if (!TimeLeftLabel::init(getLook(fontSize, maxWidth, style))) return false;
    endDate = date;
    setContentSize({maxWidth + px(5), fontSize + px(2)});
    updateTime(0);
    return true;
}

void TreasureCountdown::startUpdateTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateTime(dt); });
}

void TreasureCountdown::stopUpdateTime() { unschedule(kTick); }

void TreasureCountdown::setEndDate(double date) {
    endDate = date;
    startUpdateTime();
}

void TreasureCountdown::setEndDateAndUpdate(double date) {
    endDate = date;
    updateTime(0);
}

double TreasureCountdown::getNow() const {
    const bool fromServer = isServerTime && LMDateOnline::isUpdated();
    return (fromServer ? LMDateOnline::serverDate() : LMDate::now())->getSecondsSince1970();
}

void TreasureCountdown::updateTime(float) {
    const double left = endDate - getNow();
    showTime(left);
    if (left <= 0) stopUpdateTime();
}

void TreasureCountdown::onLanguageChanged() {
    forgetWords();
    updateTime(0);
}
