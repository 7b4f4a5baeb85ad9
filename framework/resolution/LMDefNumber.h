#pragma once

#include <map>

#include "engine/base/RefPtr.h"
#include "framework/resolution/LMResolution.h"
#include "framework/values/LMNumber.h"

namespace lumaro2d {

class LMDictionary;

// A number given in the pixels of one or more definitions (`LMDefinitionType`), and read in design points or in pixels
// of the device's definition. Without a number for that one, the number for the largest definition is converted.
class LMDefNumber : public engine::Ref {
public:
    static LMDefNumber* create();
    static LMDefNumber* create(LMNumberValue auto value, LMDefinitionType definition) {
        return engine::finishCreate(new LMDefNumber(value, definition), true);
    }
    static LMDefNumber* create(const LMDictionary* dictionary);

    static int createIntValue(int value, LMDefinitionType definition) {
        return LMDefNumber(value, definition).intValue();
    }
    static float createFloatValue(float value, LMDefinitionType definition) {
        return LMDefNumber(value, definition).floatValue();
    }
    static double createDoubleValue(double value, LMDefinitionType definition) {
        return LMDefNumber(value, definition).doubleValue();
    }
    static bool createBoolValue(bool value, LMDefinitionType definition) {
        return LMDefNumber(value, definition).boolValue();
    }

    LMDefNumber() = default;
    LMDefNumber(LMNumberValue auto value, LMDefinitionType definition) { setNumber(value, definition); }

    // Takes the numbers under the keys "D480P", "D720P", "D1080P" and "D1620P".
    explicit LMDefNumber(const LMDictionary* dictionary);

    void setNumber(LMNumberValue auto value, LMDefinitionType definition) { numbers[definition] = value; }
    void clear() { numbers.clear(); }

    int intValue() const;
    float floatValue() const;
    double doubleValue() const;
    bool boolValue() const;                                 // never converted

    int intValueInPixel() const;
    float floatValueInPixel() const;
    double doubleValueInPixel() const;

private:
    struct Choice {
        LMNumber number;
        float toPoints = 1, toPixels = 1;                   // factors
    };
    Choice choose() const;

    std::map<LMDefinitionType, LMNumber> numbers;
};

}  // namespace lumaro2d
