#pragma once

#include "ui/labels/TimeLeftLabel.h"

// Counts down to the end of an event or an offer, once a second. It doesn't follow a change of language by itself.
class TreasureCountdown : public TimeLeftLabel {
public:
    using StyleLabel = std::function<void(engine::Label*)>;

    // `endDate` is in seconds since 1970. Days and hours that are wider than `maxWidth` are scaled down. `styleLabel`
    // is called once for each label.
    static TreasureCountdown* create(double endDate, float fontSize, float maxWidth, const StyleLabel& styleLabel);

    using TimeLeftLabel::init;
    virtual bool init(double endDate, float fontSize, float maxWidth, const StyleLabel& styleLabel);

    void startUpdateTime();                                 // once a second, until the end
    void stopUpdateTime();
    void setEndDate(double date);                           // starts the updates too
    void setEndDateAndUpdate(double date);                  // shows the time now, but doesn't start the updates
    void setIsServerTime(bool on) { isServerTime = on; }    // server's clock; by default the device's
    void updateTime(float dt);
    void onLanguageChanged();

private:
    double getNow() const;

    bool isServerTime = false;
    double endDate = 0;
};
