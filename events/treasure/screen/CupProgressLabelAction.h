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
    int getValue(float t) const;                    // truncated to a whole number; exactly `to` when `t` is 1

    int from = 0, to = 0;
};

// The same for a label such as "8 / 10", whose second number stays. In labels of pictures the slash is an "s".
class CupProgressLabelAction : public CupLabelAction {
public:
    static CupProgressLabelAction* create(int from, int to, int maximum, float seconds);
    bool init(int from, int to, int maximum, float seconds);
    CupProgressLabelAction* clone() const override;
    void update(float t) override;

private:
    int maximum = 0;
};
