#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class Label;
}

// The time that is left until an event or an offer ends: days and hours, then a clock, then the word for "finished".
// It doesn't follow a change of language by itself.
class TreasureCountdown : public engine::Node {
public:
    using StyleLabel = std::function<void(engine::Label*)>;

    // The date in seconds since 1970. Days are scaled down to the width. The style is given to each label once.
    static TreasureCountdown* create(double endDate, float fontSize, float maxWidth, const StyleLabel& styleLabel);

    using engine::Node::init;
    virtual bool init(double endDate, float fontSize, float maxWidth, const StyleLabel& styleLabel);

    void startUpdateTime();                                 // once a second, until the end
    void stopUpdateTime();
    void setEndDate(double date);                           // starts the updates too
    void setEndDateAndUpdate(double date);                  // shows it now, starts nothing
    void setIsServerTime(bool on) { isServerTime = on; }    // off at first: the device's clock
    void updateTime(float dt);
    void onLanguageChanged();

private:
    double getNow() const;
    void showFinished();
    void showClock(int seconds);
    void showDays(int days, int hours);
    void setText(engine::RefPtr<engine::Label>& label, const std::string& text, float size, engine::Node* parent);
    engine::Vec2 getMiddle() const;

    float fontSize = 0, maxWidth = 0;
    bool isServerTime = false;
    double endDate = 0;
    StyleLabel styleLabel;

    // Made when first needed, then shown and hidden.
    engine::RefPtr<engine::Label> timeLabel, finishedLabel;
    engine::RefPtr<engine::Node> dayNode;
    engine::RefPtr<engine::Label> dayNumberLabel, dayUnitLabel, hourNumberLabel, hourUnitLabel;
};
