#pragma once

#include "engine/sprites/Sprite.h"

namespace lumaro2d {
class LMEvent;
}
class TimeLeftLabel;

// The plate under an event's button that counts down to the event's end. Dates are seconds since 1970.
class MainItemTime : public engine::Sprite {
public:
    static MainItemTime* create(double endDate);    // null when the plate's picture is missing
    static MainItemTime* createNoBG(double endDate);

    using engine::Sprite::init;
    bool init(double endDate);
    bool initNoBG(double endDate);
    void onEnter() override;
    void onExit() override;

    void setEndDate(double date);                   // the label follows within a second
    void setEndDateAndUpdate(double date);
    void startUpdateTime();
    void stopUpdateTime();
    void updateTime(float dt);                      // shows the time left now, and then once a second until the end
    void languageChanged(lumaro2d::LMEvent* event);

private:
    void addLabel();

    double endDate = 0;
    TimeLeftLabel* label = nullptr;                 // a child
};
