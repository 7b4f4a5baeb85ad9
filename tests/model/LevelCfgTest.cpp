#include "level/model/config/LevelCfg.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "tests/model/SampleLevel.h"
#include "tests/model/TestBoard.h"
#include "tests/support/LogLines.h"

using namespace engine;
using namespace lumaro2d;

namespace {

LMDictionary* parse(const std::string& json) { return LMJson::parseJson(json, false)->dictionaryValue(); }

std::string write(LevelCfg* level) { return LMJson::writeJson(level->createCfgDic())->getString(); }

std::string rewriteTile(const std::string& code) {
    auto* tile = TileCfg::create();
    tile->initWithCode(code);
    return tile->getCfgCode();
}

}  // namespace

TEST(LevelCfg, ALevelReadWrittenAndReadAgainIsTheSame) {
    const AutoreleasePool pool;
    LMDictionary* sample = parse(kSampleLevel);
    LevelCfg* level = LevelCfg::create(7, sample);
    EXPECT_EQ(write(level), LMJson::writeJson(sample)->getString());
    EXPECT_EQ(write(LevelCfg::create(7, level->createCfgDic())), write(level));
}

TEST(LevelCfg, MissingNumbersHaveTheirDefaults) {
    const AutoreleasePool pool;
    LevelCfg* level = LevelCfg::create(3, parse(R"({
        "a": "25", "l": {"x": {"a": 2, "j": 9, "k": 8, "l": 15, "m": 12}}})"));
    EXPECT_EQ(level->getLevelID(), 3);
    EXPECT_EQ(level->getMoves(), 25);
    EXPECT_EQ(level->getStartPage(), 1);
    EXPECT_EQ(level->getLevelType(), kLevelOrdinary);
    EXPECT_EQ(level->getLevelDifficulty(), kLevelNormal);
    EXPECT_TRUE(level->getTargetCfg()->getAllTargetItemCfg().empty());

    const GamePageCfg* page = level->getGamePageCfg(2);
    ASSERT_TRUE(page);
    EXPECT_EQ(page->getInitPos(), kGamePageAbove);
    EXPECT_EQ(page->getCandyColorNum(), 6);
    EXPECT_EQ(page->getGameAreaCol(), 8);
    EXPECT_EQ(page->getGameAreaRow(), 9);
    EXPECT_EQ(page->getEditableColSum(), 11);
}

TEST(LevelCfg, KnowsWhatStandsOnItsPages) {
    using Flag = bool (LevelCfg::*)() const;
    struct Case {
        const char *tile, *layer, *piece;
        Flag flag;
    };
    const Case cases[] = {
        {"xr05xc033", "2", "00", &LevelCfg::getContainsPortal},    {"o43", "2", "00", &LevelCfg::getContainsWindTile},
        {"3", "2", "l1101", &LevelCfg::getContainsLock},           {"3", "2", "01208", &LevelCfg::getContainsRingBox},
        {"3", "2", "301|10108", &LevelCfg::getContainsFrozen},     {"3", "2", "303", &LevelCfg::getContainsLuggage},
        {"3", "2", "209", &LevelCfg::getContainsTyre},             {"3", "2", "b0e010", &LevelCfg::getContainsCar},
        {"3", "2", "l113", &LevelCfg::getContainsTie},             {"3", "2", "06", &LevelCfg::getContainsPhonograph},
        {"3", "2", "c0112", &LevelCfg::getContainsChampagne},      {"3", "2", "16", &LevelCfg::getContainsLipstickBox},
        {"3", "1", "14", &LevelCfg::getContainsWater},             {"3", "1", "305", &LevelCfg::getContainsFlower},
        {"3", "1", "18", &LevelCfg::getContainsButter},            {"3", "3", "00", &LevelCfg::getContainsPerfume},
        {"3", "2", "11", nullptr},                                 {"3", "1", "l1101", nullptr},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.piece + std::string(" in ") + each.layer);
        const AutoreleasePool pool;
        const std::string layer = std::string(R"({"a": ")") + each.layer + R"(", "b": [")" + each.piece + R"("]})";
        const LevelCfg* level = LevelCfg::create(1, parse(
            R"({"l": {"1": {"h": {"d": [")" + std::string(each.tile) + R"("]}, "i": {"x": )" + layer + "}}}}"));
        for (const Case& other : cases) {
            const bool isBoth = each.flag == &LevelCfg::getContainsFrozen && other.flag == &LevelCfg::getContainsRingBox;
            if (other.flag) {
                EXPECT_EQ((level->*other.flag)(), other.flag == each.flag || isBoth) << other.piece;
            }
        }
    }
}

TEST(LevelCfg, TilesAreReadInAnyOrderAndWrittenInOne) {
    const std::pair<const char*, const char*> codes[] = {
        {"3", "3"}, {"0", "0"}, {"", "0"}, {"o13", "o13"}, {"ct03", "ct03"}, {"sp0ra03", "ra0sp03"},
        {"ec07er013", "er01ec073"}, {"ra0sp0xr05xc03er01ec071", "ra0sp0xr05xc03er01ec071"}, {"xr05xc-13", "xr05xc-13"},
        {"tr01tc02vr03vc04ct2o42", "tr01tc02vr03vc04ct2o42"}, {"er0", "0"}, {"9", "0"}, {"x", "0"}, {"o73", "3"},
    };
    const LogLines log;
    const AutoreleasePool pool;
    for (const auto& [code, written] : codes) EXPECT_EQ(rewriteTile(code), written) << code;
}

TEST(LevelCfg, TheDefaultOneIsEmptyUntilAPieceIsChosen) {
    const AutoreleasePool pool;
    auto* level = LevelCfg::create(1, nullptr);
    EXPECT_TRUE(level->isEmpty());
    level->initWithDefault();
    EXPECT_TRUE(level->isEmpty());
    EXPECT_EQ(level->getMoves(), 99);
    level->getGamePageCfg(1)->getTilesLayerCfg()->getTileCfg(4, 4)->setTileType(kTileExit);
    EXPECT_FALSE(level->isEmpty());
}

TEST(LevelCfg, WritingAPageCutsItToItsCells) {
    const AutoreleasePool pool;
    auto* page = GamePageCfg::create(nullptr);
    page->initWithDefault();
    for (int row = 0; row < 9; ++row) {
        for (int col = 0; col < 11; ++col) {
            if (row > 6 || col > 8) page->getTilesLayerCfg()->getTileCfg(row, col)->setTileType(kTileNone);
        }
    }
    const auto* written = page->createCfgDic();
    EXPECT_EQ(written->tryToGetIntValue("j"), 7);
    EXPECT_EQ(written->tryToGetIntValue("k"), 9);
    EXPECT_EQ(page->getGameAreaRow(), 7);
    EXPECT_EQ(page->getGameAreaCol(), 9);
}

TEST(SpecialRepairCfg, WritesOnlyWhatBringsSomething) {
    const AutoreleasePool pool;
    EXPECT_FALSE(SpecialRepairCfg::create(parse(R"({"f": true, "a": {"3": 0}})"))->createCfgDic());

    auto* rules = SpecialRepairCfg::create(parse(R"({"f": true, "a": {"3": 30}, "h": {"3": "2", "4": 0}})"));
    EXPECT_EQ(LMJson::writeJson(rules->createCfgDic())->getString(), R"({"a":{"3":"30"},"f":true,"h":{"3":"2"}})");
    EXPECT_FALSE(rules->isEmpty());
    auto* copy = SpecialRepairCfg::createWithCfg(rules);
    EXPECT_TRUE(copy->isSame(rules));
    EXPECT_TRUE(copy->getIsCirculating());
    EXPECT_FALSE(copy->isSame(SpecialRepairCfg::create(parse(R"({"a": {"3": 31}})"))));
}
