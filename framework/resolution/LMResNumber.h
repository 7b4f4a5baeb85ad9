#pragma once

#include "framework/resolution/LMResValue.h"

namespace lumaro2d {

// A length or other number of a layout: `LMResNumber(60, 304).floatValue()` converts 60 pixels of a screen whose short
// side has 1620 to design points. Of two values for the same aspect the later one is used.
class LMResNumber : public LMResValue<LMResNumber, LMNumber> {
public:
    using LMResValue::create;
    static LMResNumber* create(LMNumberValue auto value, LMResolutionType type) {
        return create(LMNumber(value), type);
    }

    static int createIntValue(int value, LMResolutionType type) { return LMResNumber(value, type).intValue(); }
    static float createFloatValue(float value, LMResolutionType type) { return LMResNumber(value, type).floatValue(); }
    static double createDoubleValue(double value, LMResolutionType type) {
        return LMResNumber(value, type).doubleValue();
    }
    static bool createBoolValue(bool value, LMResolutionType type) { return LMResNumber(value, type).boolValue(); }

    LMResNumber() = default;
    LMResNumber(LMNumberValue auto value, LMResolutionType type) { setNumber(value, type); }
    LMResNumber(const LMNumber& value, LMResolutionType type) { add(value, type); }

    // Converts the value to design points, except a bool.
    void setNumber(LMNumberValue auto value, LMResolutionType type) { add(LMNumber(value), type); }
    void clear() { forgetBoth(); }

    int intValue() const { return getNumber().intValue(); }
    float floatValue() const { return getNumber().floatValue(); }
    double doubleValue() const { return getNumber().doubleValue(); }
    bool boolValue() const { return getNumber().boolValue(); }

private:
    const LMNumber& getNumber() const {
        return chooseOrWarn("WARNING: LMResNumber can't find number for this resolution!");
    }
};

}  // namespace lumaro2d
