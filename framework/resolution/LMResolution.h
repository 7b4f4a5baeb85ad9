#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace lumaro2d {

// The number of a screen size that layouts are drawn for. Its last digit is the aspect ratio, from 1 (4:3) to 7
// (2.4:1). Its hundreds are the width in portrait: 0 for 480 pixels, 100 for 720, 200 for 1080, 300 for 1620. Most
// layouts are drawn for 304, which is 1620 x 2880. Any other number counts as 480 x 854.
using LMResolutionType = int;

// Only the width of such a screen. It decides which asset folders are used.
enum class LMDefinitionType { None, D480P, D720P, D1080P, D1620P };

// A screen size as an object, and the table of all of them.
class LMResolution : public engine::Ref {
public:
    static LMResolution* create(LMResolutionType type);

    static float getPortraitWidth(LMResolutionType type);
    static float getPortraitHeight(LMResolutionType type);
    static float getPortraitWidth(LMDefinitionType definition);     // 480 for none
    static LMDefinitionType getDefinition(LMResolutionType type);
    static std::vector<LMResolutionType> getResolutions(LMDefinitionType definition);

    // Width and height are swapped when the device is in landscape, unless `portrait` is true.
    static engine::Size getSize(LMResolutionType type, bool portrait);
    static std::string getDescription(LMResolutionType type);       // "1620x2880"

    LMResolution() = default;
    explicit LMResolution(LMResolutionType type) : type(type) {}
    LMResolution(const LMResolution&) = default;

    LMResolutionType getResolutionType() const { return type; }
    void setResolutionType(LMResolutionType value) { type = value; }
    LMResolution& operator=(const LMResolution&) = default;
    LMResolution& operator=(const LMResolution* other);             // null changes nothing
    LMResolution& operator=(LMResolutionType value);

    // Null is equal to nothing.
    bool isEqual(const LMResolution& other) const { return type == other.type; }
    bool isEqual(const LMResolution* other) const { return other && type == other->type; }
    bool isEqual(LMResolutionType other) const { return type == other; }
    bool operator==(const LMResolution& other) const { return isEqual(other); }
    bool operator==(const LMResolution* other) const { return isEqual(other); }
    bool operator==(LMResolutionType other) const { return isEqual(other); }

    // Width and height as the device is held.
    float getResolutionWidth() const { return getResolutionSize().width; }
    float getResolutionHeight() const { return getResolutionSize().height; }
    engine::Size getResolutionSize() const { return getSize(type, false); }
    std::string getDescription() const { return getDescription(type); }

private:
    LMResolutionType type = 0;
};

}  // namespace lumaro2d
