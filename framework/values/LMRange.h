#pragma once

#include <string>

#include "framework/values/LMNumber.h"

namespace lumaro2d {

// Everything between two numbers, both included. Ends given the wrong way round are exchanged.
class LMRange : public engine::Ref {
public:
    static LMRange* create(int a, int b) { return engine::finishCreate(new LMRange(a, b), true); }
    static LMRange* create(float a, float b) { return engine::finishCreate(new LMRange(a, b), true); }
    static LMRange* create(const std::string& text) { return engine::finishCreate(new LMRange(text), true); }

    LMRange() = default;
    LMRange(int a, int b) { set(a, b); }
    LMRange(float a, float b) { set(a, b); }
    explicit LMRange(const std::string& text);              // "2,7"; a number that is missing is 0

    void set(int a, int b);
    void set(float a, float b);
    void setFrom(int value);
    void setFrom(float value);
    void setTo(int value);
    void setTo(float value);

    int intFrom() const { return from.intValue(); }
    int intTo() const { return to.intValue(); }
    float floatFrom() const { return from.floatValue(); }
    float floatTo() const { return to.floatValue(); }

    bool contains(int value) const { return intFrom() <= value && value <= intTo(); }
    bool contains(float value) const { return floatFrom() <= value && value <= floatTo(); }

private:
    LMNumber from, to;
};

}  // namespace lumaro2d
