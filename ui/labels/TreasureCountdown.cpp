#include "ui/labels/TreasureCountdown.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

#include "framework/date/LMDate.h"
#include "framework/date/LMDateOnline.h"
#include "framework/date/LMTimerUtil.h"
#include "framework/localisation/LMLanguageFitNumber.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMString.h"
#include "ui/labels/LabelExt.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr const char* kTick = "updateTime";
constexpr int kMinute = 60, kHour = 3600, kDay = 86400;

// The word for "finished" is longer in some languages.
float getFinishedSize(float fontSize) {
    constexpr float kDrawnSize = 55;
    constexpr std::pair<LMLanguageType, float> kSizes[] = {
        {LMLanguageType::English, kDrawnSize}, {LMLanguageType::Russian, 38}, {LMLanguageType::Portuguese, 48},
        {LMLanguageType::Spanish, 48}, {LMLanguageType::Italian, 49}, {LMLanguageType::Vietnamese, 42},
        {LMLanguageType::Turkish, 45}, {LMLanguageType::Thai, 52},
    };
    LMLanguageFitNumber size;
    for (const auto& [language, drawn] : kSizes) size.setNumber(fontSize * drawn / kDrawnSize, language);
    return size.floatValue();
}

// Between a number and the word or number behind it. Some languages need less room.
float getGap(float usual, float narrow, bool narrowInKorean) {
    LMLanguageFitNumber gap(px(usual), LMLanguageType::English);
    for (const LMLanguageType language : {LMLanguageType::SimpleChinese, LMLanguageType::TraditionalChinese,
                                          LMLanguageType::Japanese}) {
        gap.setNumber(px(narrow), language);
    }
    if (narrowInKorean) gap.setNumber(px(narrow), LMLanguageType::Korean);
    return gap.floatValue();
}

struct RowItem {
    Label* label;
    float gapBehind;
};

// Side by side round x = 0; gives the width of all. Labels may be missing.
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
}  // namespace

TreasureCountdown* TreasureCountdown::create(double endDate, float fontSize, float maxWidth,
                                             const StyleLabel& styleLabel) {
    return createRef<TreasureCountdown>(endDate, fontSize, maxWidth, styleLabel);
}

bool TreasureCountdown::init(double date, float size, float width, const StyleLabel& style) {
    if (!Node::init()) return false;
    endDate = date;
    fontSize = size;
    maxWidth = width;
    styleLabel = style;
    setCascadesOpacity(true);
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
    const int seconds = static_cast<int>(std::clamp(left, 0.0, 1e9));
    const bool isFinished = left <= 0, inDays = !isFinished && seconds >= kDay;
    if (isFinished) showFinished();
    else if (inDays) showDays(seconds / kDay, seconds / kHour % 24);
    else showClock(seconds);

    if (finishedLabel) finishedLabel->setVisible(isFinished);
    if (dayNode) dayNode->setVisible(inDays);
    if (timeLabel) timeLabel->setVisible(!isFinished && !inDays);
    if (isFinished) stopUpdateTime();
}

void TreasureCountdown::showFinished() {
    if (finishedLabel) return;
    const LMString* text = LMLocalizedString::sharedInstance()->getLocalizedString("Common.Finished",
                                                                                   "Text/UIGameText/UIGameText.plist");
    setText(finishedLabel, text->getString(), getFinishedSize(fontSize), this);
}

void TreasureCountdown::showClock(int seconds) {
    const int hours = seconds / kHour, minutes = seconds / kMinute % 60;
    const LMString* text = hours > 0 ? LMString::createWithFormat("%02d:%02d:%02d", hours, minutes, seconds % 60)
                                     : LMString::createWithFormat("%02d:%02d", minutes, seconds % 60);
    setText(timeLabel, text->getString(), fontSize, this);
}

// "3 days", or "3d 5h".
void TreasureCountdown::showDays(int days, int hours) {
    if (!dayNode) {
        dayNode = Node::create();
        dayNode->setCascadesOpacity(true);
        dayNode->setPosition(getMiddle());
        addChild(dayNode);
    }
    const bool withHours = hours != 0;
    const std::string unit = withHours ? LMTimerUtil::localizedUnitDaysShort(days, 0)
                                       : LMTimerUtil::localizedUnitDays(days, 0);
    setText(dayNumberLabel, std::to_string(days), fontSize, dayNode);
    setText(dayUnitLabel, unit, fontSize, dayNode);
    if (withHours) {
        setText(hourNumberLabel, std::to_string(hours), fontSize, dayNode);
        setText(hourUnitLabel, LMTimerUtil::localizedUnitHoursShort(hours, 0), fontSize, dayNode);
    }
    for (Label* label : {hourNumberLabel.get(), hourUnitLabel.get()}) if (label) label->setVisible(withHours);

    const float width = withHours
        ? placeRow({{dayNumberLabel, px(2)}, {dayUnitLabel, getGap(16, 2, false)}, {hourNumberLabel, px(2)},
                    {hourUnitLabel, 0}})
        : placeRow({{dayNumberLabel, getGap(8, 2, true)}, {dayUnitLabel, 0}});
    dayNode->setScale(width > maxWidth ? maxWidth / width : 1);
}

Vec2 TreasureCountdown::getMiddle() const {
    const Size size = getContentSize();
    return {size.width / 2, size.height / 2};
}

// Makes the label when it is first needed.
void TreasureCountdown::setText(RefPtr<Label>& label, const std::string& text, float size, Node* parent) {
    if (label) return label->setString(text);
    label = Label::create(text, LabelExt::getPlainFontFile(), size);
    if (!label) return;
    if (styleLabel) styleLabel(label);
    if (parent == this) label->setPosition(getMiddle());
    parent->addChild(label);
}

void TreasureCountdown::onLanguageChanged() {
    for (Label* label : {dayUnitLabel.get(), hourUnitLabel.get()}) {
        if (!label) continue;
        FontConfig config = label->getFontConfig();
        config.file = LabelExt::getPlainFontFile();
        label->setFontConfig(config);
    }
}
