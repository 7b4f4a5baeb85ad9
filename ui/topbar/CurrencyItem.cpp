#include "ui/topbar/CurrencyItem.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>

#include "framework/resolution/Px.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/CommonUtil.h"

using namespace engine;

static constexpr const char* kRoll = "roll";

void CurrencyItem::addNumber(const Vec2& position, float width, int z) {
    maxWidth = width;
    numberLabel = addDigits("", "TopInfoNode/CoinNum/", position, z);
    numberLabel->setSpaceCharacterWidth(px(14));
    show(getTarget());
}

void CurrencyItem::show(int number) {
    displayed = number;
    numberLabel->setString(CommonUtil::getCoinNumString(number));
    fit(numberLabel, maxWidth);
}

// Counts up or down to changes that were made while the counter was in no scene: it gets no events then.
void CurrencyItem::onEnter() {
    CounterItem::onEnter();
    refresh();
}

void CurrencyItem::refresh() {
    if (displayed == getTarget()) stopUpdating();
    else startUpdating();
}

void CurrencyItem::startUpdating() {
    if (isScheduled(kRoll)) return;
    updateMinSpeed();
    schedule(kRoll, 0, [this](float dt) { roll(dt); });
}

void CurrencyItem::stopUpdating() { unschedule(kRoll); }

int64_t CurrencyItem::getDifference() const { return int64_t(getTarget()) - displayed; }

float CurrencyItem::updateMinSpeed() {
    const auto difference = static_cast<float>(std::abs(getDifference()));
    minSpeed = 500;
    if (difference > 60000) minSpeed = difference / 100;
    else if (difference <= 5000) minSpeed = std::max(difference / 10, 100.0f);
    return minSpeed;
}

float CurrencyItem::displaySpeed(float difference) const {
    constexpr struct { float above, factor; } kSteps[] = {{100000, 10}, {50000, 8}, {10000, 6}, {5000, 4}, {1000, 2}};
    float factor = 1.5f;
    for (const auto& step : kSteps) {
        if (difference > step.above) {
            factor = step.factor;
            break;
        }
    }
    return std::max(minSpeed, std::ceil(difference * factor));
}

// Counts at least one unit a frame: at a high frame rate the step could be 0, and the number would never arrive.
void CurrencyItem::roll(float dt) {
    const int64_t difference = getDifference(), distance = std::abs(difference);
    const auto step = std::max(static_cast<int64_t>(displaySpeed(static_cast<float>(distance)) * dt), int64_t(1));
    if (step >= distance) {
        stopUpdating();
        show(getTarget());
    } else {
        show(static_cast<int>(displayed + (difference > 0 ? step : -step)));
    }
}
