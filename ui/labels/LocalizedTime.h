#pragma once

#include <array>
#include <string>

#include "engine/scene/Node.h"
#include "framework/resolution/Px.h"

namespace engine {
class Sprite;
}
namespace lumaro2d {
class LMLabelSpriteFrame;
}

// Days, hours, minutes and seconds in pictures: each number with its unit behind it, spaced as the language wants it.
// A unit with an empty text isn't shown.
class LocalizedTime : public engine::Node {
public:
    static LocalizedTime* create(const std::string& days, const std::string& hours, const std::string& minutes,
                                 const std::string& seconds, const std::string& prefix, bool shortUnitNames);
    static LocalizedTime* createWithDays(const std::string& days, const std::string& prefix, bool shortUnitNames);
    static LocalizedTime* createWithHours(const std::string& hours, const std::string& prefix, bool shortUnitNames);
    static LocalizedTime* createWithMinutes(const std::string& minutes, const std::string& prefix, bool shortUnitNames);
    static LocalizedTime* createWithSeconds(const std::string& seconds, const std::string& prefix, bool shortUnitNames);
    static LocalizedTime* createWithDaysHours(const std::string& days, const std::string& hours,
                                              const std::string& prefix, bool shortUnitNames);
    static LocalizedTime* createWithHoursMinutes(const std::string& hours, const std::string& minutes,
                                                 const std::string& prefix, bool shortUnitNames);
    static LocalizedTime* createWithMinutesSeconds(const std::string& minutes, const std::string& seconds,
                                                   const std::string& prefix, bool shortUnitNames);

    // The names of all pictures begin with the prefix. Without `shortUnitNames` the units' pictures show whole words,
    // which most languages set farther from the number.
    using engine::Node::init;
    virtual bool init(const std::string& days, const std::string& hours, const std::string& minutes,
                      const std::string& seconds, const std::string& prefix, bool shortUnitNames);

    void updateTime(const std::string& days, const std::string& hours, const std::string& minutes,
                    const std::string& seconds);
    void updateWithDays(const std::string& days);
    void updateWithHours(const std::string& hours);
    void updateWithMinutes(const std::string& minutes);
    void updateWithSeconds(const std::string& seconds);
    void updateWithDaysHours(const std::string& days, const std::string& hours);
    void updateWithHoursMinutes(const std::string& hours, const std::string& minutes);
    void updateWithMinutesSeconds(const std::string& minutes, const std::string& seconds);

    // These four don't update the layout: call `sortItems` afterwards.
    void updateDays(const std::string& text);
    void updateHours(const std::string& text);
    void updateMinutes(const std::string& text);
    void updateSeconds(const std::string& text);

    // `setDisCommon` sets the gap between all pictures. The other two distances are added to it between two units, and
    // between a number and the full name of its unit.
    void setDisCommon(float distance);
    void setDisBetweenUnits(float distance);
    void setDisWithFullName(float distance);
    void setNumLabelScale(float scale);
    void setUnitSpriteScale(float scale);
    void sortItems();

    // Whether the current language writes a space between two units, or between a number and its unit's full name.
    static bool hasSpaceBetweenUnits();
    static bool hasSpaceWithFullName();

private:
    struct Unit {
        std::string text;
        lumaro2d::LMLabelSpriteFrame* number = nullptr;     // a child; null until the unit has had a text
        engine::Sprite* picture = nullptr;
    };
    void updateUnit(int index, const std::string& text);

    std::string prefix;
    bool shortUnitNames = true;
    float disCommon = px(5), disBetweenUnits = px(20), disWithFullName = px(20);
    float numLabelScale = 1, unitSpriteScale = 1;
    std::array<Unit, 4> units;                              // days first
};
