#include <random>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Plist.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
constexpr const char* kSheet = R"(<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Any//DTD PLIST 1.0//EN" "http://localhost/PropertyList-1.0.dtd">
<plist version="1.0"><dict>
    <key>frames</key>
    <dict>
        <key>Coin &amp; Co/é.png</key>
        <dict><key>frame</key><string>{{2,3},{40,50}}</string><key>rotated</key><true/></dict>
    </dict>
    <key>numbers</key>
    <array><integer>-7</integer><integer>4294967295</integer><real>0.25</real><false/><string> </string><string/></array>
    <key>unknown</key><date>2020-01-01</date>
    <key>last</key><integer>1</integer>
</dict></plist>)";

class PlistFile : public testing::Test {
protected:
    PlistFile() { Log::setSink([this](const std::string& line) { lines.push_back(line); }); }
    ~PlistFile() override { Log::setSink(nullptr); }

    TestFolder folder;
    std::vector<std::string> lines;
};
}  // namespace

TEST_F(PlistFile, KeepsKindsOrderAndText) {
    const Value::Map map = Plist::readMap(folder.write("sheet.plist", kSheet));
    const Value::Map& frame = map.at("frames").asMap().at("Coin & Co/é.png").asMap();
    EXPECT_EQ("{{2,3},{40,50}}", frame.at("frame").asString());
    EXPECT_TRUE(frame.at("rotated").asBool());

    const Value::List& numbers = map.at("numbers").asList();
    const std::vector<std::pair<Value::Kind, std::string>> expected{
        {Value::Kind::Int, "-7"}, {Value::Kind::UInt, "4294967295"}, {Value::Kind::Double, "0.25"},
        {Value::Kind::Bool, "false"}, {Value::Kind::String, " "}, {Value::Kind::String, ""}};
    ASSERT_EQ(expected.size(), numbers.size());
    for (size_t i = 0; i < expected.size(); ++i) {
        EXPECT_EQ(expected[i], std::pair(numbers[i].getKind(), numbers[i].asString())) << i;
    }
    EXPECT_EQ(0u, map.count("unknown"));
    EXPECT_EQ(1, map.at("last").asInt());
    EXPECT_TRUE(lines.empty());
}

TEST_F(PlistFile, ReadsBackWhatWasWritten) {
    const std::string text = " <a> & \"b\"\r\n\t\x01 日本 😀 ]]>";
    const std::string path = folder.getPath() + "out.plist";
    ASSERT_TRUE(Plist::write(Value::List{text, 0.1f, 1e300, -5, 4000000000u, true, Value::Map{{text, "x"}, {"none", {}}},
                                         Value::IntMap{{7, "seven"}}}, path));
    const Value::List list = Plist::readList(path);
    ASSERT_EQ(8u, list.size());
    EXPECT_EQ(text, list[0].asString());
    EXPECT_EQ(0.1f, list[1].asFloat());
    EXPECT_EQ(1e300, list[2].asDouble());
    EXPECT_EQ(-5, list[3].asInt());
    EXPECT_EQ(4000000000u, list[4].asUInt());
    EXPECT_EQ(Value::Kind::Bool, list[5].getKind());
    EXPECT_EQ(1u, list[6].asMap().size());
    EXPECT_EQ("x", list[6].asMap().at(text).asString());
    EXPECT_EQ("seven", list[7].asMap().at("7").asString());
    EXPECT_FALSE(Plist::write("text", path));
}

TEST_F(PlistFile, OneThatIsBrokenIsEmptyAndNamedOnce) {
    const std::string array = folder.write("array.plist", "<plist><array><true/></array></plist>");
    const std::string cut = folder.write("cut.plist", std::string(kSheet, 400));
    for (const std::string& name : {array, cut, std::string("missing.plist"), cut}) EXPECT_TRUE(Plist::readMap(name).empty());
    ASSERT_EQ(3u, lines.size());
    EXPECT_NE(std::string::npos, lines[1].find("cut.plist"));
}

TEST_F(PlistFile, DamageNeverDoesHarm) {
    std::string deep = "<plist><dict><key>a</key>";
    for (int i = 0; i < 200'000; ++i) deep += "<array>";
    for (int i = 0; i < 200'000; ++i) deep += "</array>";
    EXPECT_EQ(1u, Plist::readMap(folder.write("deep.plist", deep + "</dict></plist>")).size());

    std::mt19937 random(1);
    const std::string good = kSheet;
    for (size_t round = 0; round < 2000; ++round) {
        std::string bad = good;
        if (round % 2) bad.resize(random() % good.size());
        else for (int i = 0; i < 3; ++i) bad[random() % bad.size()] = static_cast<char>(random());
        Plist::readMap(folder.write("bad.plist", bad));
    }
}
