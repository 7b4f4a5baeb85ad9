#pragma once

#include "engine/actions/TimedAction.h"

// Counts a label from one number to another.
class CupLabelAction : public engine::TimedAction {
public:
    static CupLabelAction* create(int from, int to, float seconds);
    bool init(int from, int to, float seconds);
    CupLabelAction* clone() const override;
    void update(float t) override;

protected:
    int getValue(float t) const;                    // cut toward zero; exactly `to` at 1

    int from = 0, to = 0;
};

// The same with the number that is needed behind it: "8 / 10". For labels made of pictures the stroke is an "s".
class CupProgressLabelAction : public CupLabelAction {
public:
    static CupProgressLabelAction* create(int from, int to, int maximum, float seconds);
    bool init(int from, int to, int maximum, float seconds);
    CupProgressLabelAction* clone() const override;
    void update(float t) override;

private:
    int maximum = 0;
};
