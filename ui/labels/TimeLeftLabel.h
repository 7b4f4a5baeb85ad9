#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"
#include "ui/labels/TextSizes.h"

namespace engine {
class Label;
}

// The appearance of a countdown. All lengths except `maxWidth` are for `px`.
struct TimeLeftLook {
    TextSizes number = 0, unit = 0, finished = 0;   // font sizes of digits, units and the word "finished"
    TextSizes finishedLift = 0;         // moves the word "finished" up, as its font needs it
    float hourGap = 0;                  // between days and hours, where the language puts spaces
    float maxWidth = 0;                 // of days and hours, in points; wider ones are made smaller
    std::function<void(engine::Label*)> style = {};     // called once for each label; may be empty
};

// Shows the time that is left until an event ends: as days and hours, on the last day as a clock, and at the end as
// the word "finished". The text is in the middle of the node.
class TimeLeftLabel : public engine::Node {
public:
    static TimeLeftLabel* create(const TimeLeftLook& look);

    using engine::Node::init;
    bool init(const TimeLeftLook& look);

    void showTime(double secondsLeft);              // 0 or less: finished

    // Call this when the language has changed: the words are created anew when they are next shown.
    void forgetWords();

private:
    void showFinished();
    void showClock(int seconds);
    void showDays(int days, int hours);
    void setText(engine::Label*& label, const std::string& text, const TextSizes& size, engine::Node* parent);
    engine::Vec2 getMiddle() const;

    TimeLeftLook look;

    // Children, made when first needed, then shown and hidden. The last four stand in `days`.
    engine::Label *clock = nullptr, *finished = nullptr;
    engine::Node* days = nullptr;
    engine::Label *dayNumber = nullptr, *dayUnit = nullptr, *hourNumber = nullptr, *hourUnit = nullptr;
};
