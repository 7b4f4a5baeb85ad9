#include <random>
#include <set>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementCfgCreator.h"
#include "level/model/elements/ElementData.h"
#include "level/model/elements/ElementDataCreator.h"
#include "tests/support/LogLines.h"

using namespace engine;

namespace {

// A code for every kind of piece that a level can have, in the form in which it is written.
const std::vector<std::string> kCodes = {
    "301", "w1l2301", "e302", "w2l1e502", "303", "011304", "305", "06", "l207", "01208", "301|10108",
    "0102|0203|324|10108", "l1209", "0201|0202|0302|b0e010", "b1e110", "11", "c0212", "0404|0402|l113", "14", "15",
    "16", "0102|0103|0203|17", "18", "c01n05w03h02t0219", "r1b320", "0102|0203|321", "322", "c45623",
    "0503|0504|224", "326", "f2c05l1326", "0404|l127", "d128", "l2429", "0130", "c1230g131", "c332",
};

// Reads the code of a piece and writes it again. Empty when the code makes no piece.
std::string rewrite(const std::string& code) {
    const AutoreleasePool pool;
    ElementCfg* cfg = ElementCfgCreator::createElementCfg(code);
    return cfg ? cfg->getCfgCode() : "";
}

std::string damage(std::string code, std::mt19937& random) {
    const std::string letters = "0123456789|-+ bcdefghlnrtw%\xff";
    for (int changes = 1 + random() % 3; changes > 0; --changes) {
        const size_t place = random() % (code.size() + 1);
        const char letter = letters[random() % letters.size()];
        switch (random() % 4) {
            case 0: code.insert(place, 1, letter); break;
            case 1: code.erase(place, 1 + random() % 3); break;
            case 2: code.insert(place, code.substr(random() % (code.size() + 1))); break;
            default: if (place < code.size()) code[place] = letter;
        }
    }
    return code;
}

}  // namespace

TEST(ElementCode, EveryKindIsWrittenBackAsItWasRead) {
    std::set<int> kinds;
    for (const std::string& code : kCodes) {
        const AutoreleasePool pool;
        ElementCfg* cfg = ElementCfgCreator::createElementCfg(code);
        ASSERT_TRUE(cfg) << code;
        kinds.insert(cfg->getElementType());
        const bool isLinked = cfg->getElementType() == kElementTie || cfg->getElementType() == kElementBow;
        EXPECT_EQ(isLinked ? rewrite(cfg->getCfgCode()) : cfg->getCfgCode(), code);     // writing reverses links
    }
    EXPECT_EQ(kinds.size(), 31u);
}

TEST(ElementCode, FieldsMayBeMissingOrElsewhere) {
    const std::pair<const char*, const char*> cases[] = {
        {"01", "001"},           {"l2w1301", "w1l2301"},    {"02", "e102"},     {"03", "103"},
        {"1209", "l1209"},       {"208", "01208"},          {"e110", "b0e110"}, {"010|0203|324", "0203|324"},
        {"12", "c0112"},         {"13", "l513"},            {"31", "c0000g131"}, {"0101|0102|l513", "0102|0101|l513"},
        {"19", "c00n01w00h00t0119"},
        // Damaged: a colour, a direction, a special piece and a cell that don't exist.
        {"901", "001"},          {"d728", "d428"},          {"e702", "e102"},   {"0x02|0203|17", "0203|17"},
        {"x01", "001"},          {"c23", "c11111123"},
    };
    const LogLines log;
    for (const auto& [code, written] : cases) EXPECT_EQ(rewrite(code), written) << code;
}

TEST(ElementCode, WhatNamesNoKindLeavesTheCellEmpty) {
    LogLines log;
    for (const char* code : {"", "00"}) EXPECT_EQ(rewrite(code), "") << code;
    EXPECT_TRUE(log.take().empty());

    for (const char* code : {"1", "25", "33", "30x", "3-1", "3 1", "99999999999999999999"}) {
        EXPECT_EQ(rewrite(code), "") << code;
        EXPECT_EQ(log.take().size(), 1u) << code;
    }
}

TEST(ElementCode, DamagedCodesDoNoHarm) {
    const LogLines log;
    std::mt19937 random(1);
    for (int i = 0; i < 20000; ++i) {
        const AutoreleasePool pool;
        const std::string code = damage(kCodes[random() % kCodes.size()], random);
        ElementCfg* cfg = ElementCfgCreator::createElementCfg(code);
        if (!cfg) continue;

        const std::string written = cfg->getCfgCode();
        ASSERT_EQ(rewrite(rewrite(written)), written) << code;

        ElementData* data = ElementDataCreator::sharedInstance()->createElementData(cfg);
        ASSERT_TRUE(data) << code;
        EXPECT_EQ(data->getElementType(), cfg->getElementType());
        data->getFrameName();
        data->getCanTargetMissile();
        data->elementMatched(data);
    }
}

TEST(ElementCode, BarriersOverBarriersEndSomewhere) {
    const LogLines log;
    std::string code = "301";
    for (int i = 0; i < 100; ++i) code += "|10108";
    const AutoreleasePool pool;
    EXPECT_EQ(rewrite(code), code);
    EXPECT_TRUE(ElementDataCreator::sharedInstance()->createElementData(ElementCfgCreator::createElementCfg(code)));

    for (int i = 0; i < 200000; ++i) code += "|08";
    EXPECT_EQ(rewrite(code), "");
}
