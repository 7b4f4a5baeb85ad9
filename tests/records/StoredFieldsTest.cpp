#include <functional>

#include "events/dailybonus/DailyBonusData.h"
#include "events/roulette/RouletteData.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/archive/LMCoder.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "rooms/progress/StoryData.h"
#include "services/save/ABTestData.h"
#include "services/save/AppInfo.h"
#include "services/save/AppRate.h"
#include "services/save/AppSettings.h"
#include "services/save/InterstitialADData.h"
#include "services/save/LivesData.h"
#include "services/save/ProfileData.h"
#include "services/save/UpdateData.h"
#include "services/save/VideoData.h"
#include "store/offers/SpecialOfferData.h"
#include "store/piggybank/PiggyBankData.h"
#include "tests/records/RecordsTest.h"

using namespace engine;
using namespace lumaro2d;

template <class Record>
static RefPtr<LMCoding> read(LMCoder* fields) {
    const auto record = RefPtr<Record>::adopt(new Record());
    record->initWithCoder(fields);
    return record.get();
}

template <class Record>
static RefPtr<LMCoding> construct(LMCoder* fields) {
    return RefPtr<Record>::adopt(new Record(fields)).get();
}

// The files of players have these fields. One that gets another key, or is only read or only written, would be lost.
TEST_F(RecordsTest, EveryFieldOfAStoredRecordIsReadAndWrittenAgain) {
    const struct {
        const char* name;
        std::function<RefPtr<LMCoding>(LMCoder*)> read;
        const char* fields;
    } cases[] = {
        {"A/B test", read<ABTestData>, R"({"1": 3})"},
        {"app", read<AppInfo>, R"({"0": "1.2.0", "1": true, "2": 5.5, "3": true, "4": 6.5, "6": 1, "7": 2, "8": 7.5,
                                   "9": true, "a": 8.5, "b": 3, "c": 9.5, "d": 2})"},
        {"rating", read<AppRate>, R"({"1": 2, "2": 30})"},
        {"settings", read<AppSettings>, R"({"a": false, "b": false, "c": false, "d": 2})"},
        {"daily bonus", read<DailyBonusData>, R"({"1": 5.5, "2": 3, "3": -4, "4": 12, "5": 6.5, "7": 9})"},
        {"interstitial", read<InterstitialADData>, R"({"1": 40})"},
        {"lives", read<LivesData>, R"({"1": 7, "2": 5.5, "3": 6.5, "4": 7.5, "5": true, "6": true})"},
        {"offer", read<SpecialOfferData>,
         R"({"1": 20, "2": 5.5, "3": 6.5, "4": 31, "5": 32, "6": 4, "7": 7.5, "8": 2})"},
        {"piggy bank", read<PiggyBankData>,
         R"({"0": true, "1": true, "2": 3, "3": 400, "4": 2, "5": 5.5, "6": 1, "7": 6.5})"},
        {"profile", read<ProfileData>, R"({"b": 7, "c": 102, "d": {"102": true}, "e": {"7": true, "8": true},
                                           "f": {"103": true}, "g": {"9": true}})"},
        {"race event", read<RaceChallenge>, R"({"0": 3, "1": 1, "2": 5.5, "3": 6.5, "4": 2, "5": 4, "7": 1})"},
        {"race round", construct<RaceRound>, R"({"0": 2, "1": 3, "2": true})"},
        {"racer", construct<RacePlayer>, R"({"0": 2, "1": 3, "2": 1, "3": 4, "4": 5, "5": 101, "6": true, "7": 6,
                                             "8": 3, "9": 4, "a": 5.5, "b": 2, "c": 8, "d": 7, "e": 5})"},
        {"roulette", read<RouletteData>, R"({"1": 5.5, "2": 3, "3": 2, "4": 7, "5": 21})"},
        {"story", read<StoryData>, R"({"1": 2, "2": 3, "3": 14, "4": 5, "5": 26, "6": 27})"},
        {"treasure", read<TreasureChallenge>, R"({"1": true, "2": 1e10, "3": "1.2.0", "4": 3, "5": 12, "6": [7, 5],
                                                  "7": 2, "8": 4, "a": 6, "b": true, "c": 3, "d": 2, "e": 5})"},
        {"update", read<UpdateData>, R"({"1": "1.1.0", "2": true, "3": "1.2.0", "4": "1.3.0"})"},
        {"videos", read<VideoData>, R"({"1": 1.5, "2": 1, "3": 2.5, "4": 2, "5": 3.5, "6": 3, "7": 4.5, "8": 4,
                                        "9": 5.5, "0": 5, "10": 6.5, "11": 6})"},
    };
    for (const auto& c : cases) {
        auto* stored = parse(c.fields);
        ASSERT_NE(stored, nullptr) << c.name;
        const auto written = RefPtr<LMCoder>::adopt(new LMCoder());
        c.read(LMCoder::create(stored))->encodeWithCoder(written);
        EXPECT_EQ(describe(written->getEncodeDic()), describe(stored)) << c.name;
    }
}
