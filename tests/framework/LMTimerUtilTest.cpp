#include "framework/date/LMTimerUtil.h"

#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "framework/localisation/LMLocalizedString.h"
#include "tests/framework/Device.h"
#include "tests/support/TestFolder.h"

using namespace engine;
using T = lumaro2d::LMTimerUtil;

namespace {
// The text of each key is the key itself, so a result shows which keys were used.
class TimerUtil : public testing::Test {
protected:
    TimerUtil() {
        std::string entries;
        for (const char* key : {"Day", "Days", "Days.Short", "Hour", "Hours", "Hours.Short", "Minute", "Minutes",
                                "Minutes.Short", "Second", "Seconds"}) {
            entries += std::string("<key>") + key + "</key><string>" + key + "</string>";
        }
        assets.write(T::kLocalizedFile, "<plist><dict>" + entries + "</dict></plist>");
        Files::setAssetRoot(assets.getPath());
        lumaro2d::LMLocalizedString::clearCache();
    }
    ~TimerUtil() override {
        Files::setAssetRoot(ASSETS_FOLDER);
        lumaro2d::LMLocalizedString::clearCache();
    }

    TestFolder assets;
    DeviceLanguage device{"en"};
};
}  // namespace

TEST_F(TimerUtil, WritesFractionsOfOneUnit) {
    const std::pair<std::string, const char*> cases[] = {
        {T::localizedDays(1, 2), "1 Day"}, {T::localizedDays(1, 3), "1.1 Days"}, {T::localizedDays(0, 12), "0.5 Day"},
        {T::localizedDays(1, 23), "2.0 Days"}, {T::localizedDays(0, 0), "0 Day"}, {T::localizedDays(0, 48), "2 Days"},
        {T::localizedDaysNumber(2, 12), "2.5"}, {T::localizedDaysNumber(1, -5), "1"},
        {T::localizedDaysShort(1, 12), "1.5Days.Short"}, {T::localizedUnitDays(1, 0), "Day"},
        {T::localizedUnitDays(1, 3), "Days"}, {T::localizedUnitDaysShort(0, 0), "Days.Short"},
        {T::localizedHoursNumber(1, 6), "1"}, {T::localizedHoursNumber(1, 7), "1.1"},
        {T::localizedHours(1, 30), "1.5 Hours"}, {T::localizedHoursShort(2, 0), "2Hours.Short"},
        {T::localizedUnitHours(0, 59), "Hour"}, {T::localizedUnitHoursShort(1, 0), "Hours.Short"},
        {T::localizedMinutes(1, 30), "1.5 Minutes"}, {T::localizedMinutesShort(0, 150), "2.5Minutes.Short"},
        {T::localizedSeconds(0), "0 Second"}, {T::localizedSeconds(2), "2 Seconds"},
        {T::localizedSecondsShort(2), "2"},     // the table has no word for it
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(expected, text);
}

TEST_F(TimerUtil, WritesTwoUnits) {
    const std::pair<std::string, const char*> cases[] = {
        {T::localizedDaysHours(1, 26), "2 Days 2 Hours"}, {T::localizedDaysHours(1, 24), "2 Days"},
        {T::localizedDaysHours(0, 5), "0 Day 5 Hours"}, {T::localizedHoursMinutes(1, 1), "1 Hour 1 Minute"},
        {T::localizedMinutesSeconds(3, 20), "3 Minutes 20 Seconds"},
        {T::localizedDaysHoursShort(0, 48), "2Days.Short"},
        {T::localizedDaysHoursShort(1, 2), "1Days.Short 2Hours.Short"},
        {T::localizedHoursMinutesShort(1, 2), "1Hours.Short 2Minutes.Short"},
        {T::localizedMinutesSecondsShort(1, 0), "1Minutes.Short"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(expected, text);

    int hours = 1, minutes = 125;
    T::normalizeHours(hours, minutes);
    EXPECT_EQ(std::pair(3, 5), std::pair(hours, minutes));
}

TEST_F(TimerUtil, FollowsTheLanguagesWayToWrite) {
    for (const auto& [code, half, both] : {std::tuple("de", "1,5 Days", "2 Days 5 Hours"),
                                           {"ja", "1.5Days", "2Days5Hours"}, {"ko", "1.5 Days", "2 Days 5 Hours"}}) {
        const DeviceLanguage other(code);
        EXPECT_EQ(half, T::localizedDays(1, 12));
        EXPECT_EQ(both, T::localizedDaysHours(2, 5));
    }
}
