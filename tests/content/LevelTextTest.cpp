#include "content/tool/levels/LevelText.h"

#include <stdexcept>

#include <gtest/gtest.h>

#include "level/model/config/LevelCfg.h"
#include "tests/support/TestFolder.h"

using namespace content;

// The author of a level is told in which line the first mistake is.
TEST(LevelText, NamesTheLineThatItCantRead) {
    const TestFolder folder;
    const std::string level = "level 7 moves 20 difficulty 1\n"
                              "goals red 5\n"
                              "page 1 area 2 2 colors 1 20 2 20\n"
                              "tiles\n"
                              "    1 1\n"
                              "    3 3\n"
                              "pieces\n"
                              "    0 1\n"
                              "    2 l1001\n"
                              "checkpoint 0 at 0 0 red 5\n";
    const struct {
        std::string right, wrong;
        int line;                                   // 0: nothing is wrong
    } cases[] = {
        {"", "", 0},
        {"level 7", "level 741", 1},
        {"moves 20", "moves", 1},
        {"red 5\npage", "red\npage", 2},
        {"red 5\npage", "rde 5\npage", 2},
        {"area 2 2 ", "", 3},
        {" colors 1 20 2 20", "", 3},
        {"2 20\n", "2\n", 3},
        {"    3 3\n", "", 9},
        {"    3 3\n", "    3\n", 6},
        {"l1001", "l1991", 9},
        {"    2 l1001\n", "", 9},
        {"checkpoint 0 at 0 0 red 5\n", "checkpoint 0 at 0 0 red\n", 10},
        {"    2 l1001\ncheckpoint 0 at 0 0 red 5\n", "", 8},
    };
    for (const auto& each : cases) {
        std::string text = level;
        text.replace(text.find(each.right), each.right.size(), each.wrong);
        const std::string file = folder.write("levels.txt", text);
        std::string error;
        try {
            EXPECT_EQ(LevelText::readFile(file).size(), 1u);
        } catch (const std::runtime_error& thrown) {
            error = thrown.what();
        }
        const std::string place = each.line > 0 ? file + ":" + std::to_string(each.line) + ": " : "";
        EXPECT_EQ(error.substr(0, place.size()), place) << error << " for " << text;
        EXPECT_EQ(error.empty(), each.line == 0) << error;
    }
}
