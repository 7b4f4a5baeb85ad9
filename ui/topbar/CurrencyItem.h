#pragma once

#include <cstdint>

#include "ui/topbar/CounterItem.h"

// A counter whose number counts up or down to the player's amount: fast if it is far away, slower near the end.
class CurrencyItem : public CounterItem {
public:
    void refresh() override;
    void onEnter() override;

    // Counting starts and stops by itself with `refresh`.
    void startUpdating();
    void stopUpdating();

    float updateMinSpeed();                         // sets `minSpeed` for the present difference
    float displaySpeed(float difference) const;     // units a second

protected:
    // What the counter should show.
    virtual int getTarget() const = 0;

    // Adds the label of the number, which shows the current target at once.
    void addNumber(const engine::Vec2& position, float maxWidth, int z);

    lumaro2d::LMLabelSpriteFrame* numberLabel = nullptr;

private:
    int64_t getDifference() const;
    void roll(float dt);
    void show(int number);

    int displayed = 0;
    float minSpeed = 100;                           // units a second
    float maxWidth = 0;                             // the room for the number, in points
};
