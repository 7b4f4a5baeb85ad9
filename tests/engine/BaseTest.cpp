#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Clock.h"
#include "engine/base/Geometry.h"
#include "engine/base/Map.h"
#include "engine/base/Utf8.h"
#include "engine/base/Value.h"
#include "engine/base/Vector.h"

using namespace engine;

namespace {
struct Probe : Ref {
    std::function<void()> onEnd;
    ~Probe() override { if (onEnd) onEnd(); }
};
}  // namespace

TEST(Ref, AnObjectMayHandOutReferencesWhileItEnds) {
    int ends = 0;
    auto* probe = new Probe;
    probe->onEnd = [&ends, probe] { ++ends; RefPtr<Probe> again = probe; };
    probe->release();
    EXPECT_EQ(1, ends);
}

TEST(AutoreleasePool, DrainsWhatIsAutoreleasedMeanwhile) {
    int ends = 0;
    AutoreleasePool pool;
    auto* first = new Probe;
    first->onEnd = [&ends] {
        ++ends;
        auto* second = new Probe;
        second->onEnd = [&ends] { ++ends; };
        second->autorelease();
    };
    first->autorelease();
    AutoreleasePool::drain();
    EXPECT_EQ(2, ends);
}

TEST(Containers, AnElementHasLeftBeforeItsDestructorRuns) {
    Vector<Probe*> list;
    Map<int, Probe*> map;
    int found = -1;
    auto add = [&] {
        auto* probe = new Probe;
        probe->onEnd = [&] { found = list.size() + map.size(); };
        return RefPtr<Probe>::adopt(probe);
    };
    list.add(add());
    list.removeAt(0);
    EXPECT_EQ(0, found);
    map.set(1, add());
    map.remove(1);
    EXPECT_EQ(0, found);
    list.add(add());
    list.set(0, list.at(0));
    EXPECT_EQ(1, list.at(0)->getUseCount());
    list.clear();
    EXPECT_EQ(0, found);
}

TEST(Value, ScalarsConvertAndFloatsReadBack) {
    EXPECT_EQ(12, Value("12.9").asInt());
    EXPECT_EQ("0.1", Value(0.1f).asString());
    EXPECT_EQ("true", Value(true).asString());
    EXPECT_EQ("4294967295", Value(4294967295u).asString());
    EXPECT_EQ(2147483647, Value(1e300).asInt());
    EXPECT_EQ(0, Value(Value::List{Value(1)}).asInt());
    EXPECT_TRUE(Value(3).asMap().empty());
}

TEST(Geometry, BrokenTextIsTheOrigin) {
    EXPECT_EQ(Vec2(1, -2.5f), parseVec2(" { 1 , -2.5 } "));
    for (const char* text : {"", "{1,2", "{1;2}", "{1,2}x", "{nan,2}", "1,2"}) EXPECT_EQ(Vec2(), parseVec2(text)) << text;
}

TEST(Utf8, RefusesWhatIsNoTextAndKeepsTheOutput) {
    std::u32string out = U"old";
    EXPECT_FALSE(Utf8::decode("\xC3(", out));
    EXPECT_EQ(U"old", out);
    EXPECT_TRUE(Utf8::decode("aé😀", out));
    EXPECT_EQ("aé😀", Utf8::encode(out));
}

TEST(Clock, StandsStillUntilAdvanced) {
    Clock::freeze(1000);
    const int64_t before = Clock::monotonic();
    Clock::advance(0.5);
    EXPECT_DOUBLE_EQ(1000.5, Clock::now());
    EXPECT_EQ(500'000'000, Clock::monotonic() - before);
    Clock::unfreeze();
}
