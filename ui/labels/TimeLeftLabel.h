#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"
#include "ui/labels/TextSizes.h"

namespace engine {
class Label;
}

// How a countdown is drawn. All but the width is as screens are drawn (see `px`).
struct TimeLeftLook {
    TextSizes number = 0, unit = 0, finished = 0;   // of the digits, of the units and of the word "finished"
    TextSizes finishedLift = 0;         // moves the word "finished" up, as its font needs it
    float hourGap = 0;                  // between days and hours, where the language puts spaces
    float maxWidth = 0;                 // of days and hours, in points; wider ones are made smaller
    std::function<void(engine::Label*)> style = {};     // given each label once; may be empty
};

// The time that is left until an event ends: days and hours, then a clock, then the word for "finished". The text
// stands in the middle of the node.
class TimeLeftLabel : public engine::Node {
public:
    static TimeLeftLabel* create(const TimeLeftLook& look);

    using engine::Node::init;
    bool init(const TimeLeftLook& look);

    void showTime(double secondsLeft);              // 0 or less: finished

    // Words are made anew in the present language when they are next shown; digits stay.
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
