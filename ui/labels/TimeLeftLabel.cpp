#include "ui/labels/TimeLeftLabel.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

#include "engine/text/Label.h"
#include "framework/date/LMTimerUtil.h"
#include "framework/resolution/Px.h"
#include "ui/labels/ClockText.h"
#include "ui/labels/LabelExt.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

namespace {
constexpr int kHour = 3600, kDay = 86400;

struct RowItem {
    Label* label;
    float gapBehind;
};

// Places the labels side by side, centred on x = 0, and returns their total width. Labels may be null.
float placeRow(std::initializer_list<RowItem> row) {
    const auto getWidth = [](const RowItem& item) { return item.label ? item.label->getContentSize().width : 0; };
    float total = 0;
    for (const RowItem& item : row) total += getWidth(item) + item.gapBehind;
    float x = -total / 2;
    for (const RowItem& item : row) {
        if (item.label) item.label->setPosition({x + getWidth(item) / 2, 0});
        x += getWidth(item) + item.gapBehind;
    }
    return total;
}

void removeLabel(Label*& label) {
    if (Label* old = std::exchange(label, nullptr)) old->removeFromParent();
}
}  // namespace

TimeLeftLabel* TimeLeftLabel::create(const TimeLeftLook& look) { return createRef<TimeLeftLabel>(look); }

bool TimeLeftLabel::init(const TimeLeftLook& newLook) {
    if (!Node::init()) return false;
    look = newLook;
    setCascadesOpacity(true);
    return true;
}

void TimeLeftLabel::showTime(double secondsLeft) {
    const int seconds = static_cast<int>(std::clamp(secondsLeft, 0.0, 1e9));
    const bool isFinished = secondsLeft <= 0, inDays = !isFinished && seconds >= kDay;
    if (isFinished) showFinished();
    else if (inDays) showDays(seconds / kDay, seconds / kHour % 24);
    else showClock(seconds);

    if (finished) finished->setVisible(isFinished);
    if (days) days->setVisible(inDays);
    if (clock) clock->setVisible(!isFinished && !inDays);
}

void TimeLeftLabel::showFinished() {
    if (finished) return;
    setText(finished, ScreenUtil::getText("Common.Finished"), look.finished, this);
    if (finished) finished->setPosition(getMiddle() + Vec2(0, look.finishedLift.get()));
}

void TimeLeftLabel::showClock(int seconds) { setText(clock, getShortClockText(seconds), look.number, this); }

// "3 days", or "3d 5h".
void TimeLeftLabel::showDays(int dayCount, int hourCount) {
    if (!days) {
        days = Node::create();
        days->setCascadesOpacity(true);
        days->setPosition(getMiddle());
        addChild(days);
    }
    const bool withHours = hourCount != 0;
    const std::string unit = withHours ? LMTimerUtil::localizedUnitDaysShort(dayCount, 0)
                                       : LMTimerUtil::localizedUnitDays(dayCount, 0);
    setText(dayNumber, std::to_string(dayCount), look.number, days);
    setText(dayUnit, unit, look.unit, days);
    if (withHours) {
        setText(hourNumber, std::to_string(hourCount), look.number, days);
        setText(hourUnit, LMTimerUtil::localizedUnitHoursShort(hourCount, 0), look.unit, days);
    }
    for (Label* label : {hourNumber, hourUnit}) if (label) label->setVisible(withHours);

    const TextSizes hourGap(look.hourGap, {{{SimpleChinese, TraditionalChinese, Japanese}, 2}});
    const TextSizes wordGap(8, {{{SimpleChinese, TraditionalChinese, Japanese, Korean}, 2}});
    const float width = withHours
        ? placeRow({{dayNumber, px(2)}, {dayUnit, hourGap.get()}, {hourNumber, px(2)}, {hourUnit, 0}})
        : placeRow({{dayNumber, wordGap.get()}, {dayUnit, 0}});
    days->setScale(width > look.maxWidth ? look.maxWidth / width : 1);
}

// Makes the label when it is first needed.
void TimeLeftLabel::setText(Label*& label, const std::string& text, const TextSizes& size, Node* parent) {
    if (label) return label->setString(text);
    label = Label::create(text, LabelExt::getPlainFontFile(), size.get());
    if (!label) return;
    if (look.style) look.style(label);
    if (parent == this) label->setPosition(getMiddle());
    parent->addChild(label);
}

Vec2 TimeLeftLabel::getMiddle() const { return getContentSize().getMiddle(); }

void TimeLeftLabel::forgetWords() {
    for (Label** label : {&finished, &dayUnit, &hourUnit}) removeLabel(*label);
}
