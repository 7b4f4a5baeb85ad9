#include "content/tool/packs/ScrewLevels.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "content/tool/levels/Dice.h"
#include "engine/base/RefPtr.h"
#include "framework/values/LMDictionary.h"
#include "level/model/config/LevelTypes.h"
#include "screw/ScrewBoardCfg.h"
#include "screw/ScrewLevelCfg.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewTilePos.h"

using engine::RefPtr;

namespace content {

namespace {

constexpr int kFirstRow = 4, kFirstCol = 6, kStep = 6;      // from a place in the text to a cell of the board
constexpr int kCols = 14;
constexpr int kColors = 6;                                  // colours in which planks have pictures

using Cells = std::vector<std::pair<int, int>>;

// The measures of a plank follow from its holes, which come row by row.
RefPtr<ScrewPatternCfg> createStick(const Cells& holes) {
    auto stick = RefPtr<ScrewStickCfg>::adopt(new ScrewStickCfg());
    stick->setRow(holes[0].first);
    stick->setCol(holes[0].second);
    stick->setEndRow(holes[1].first);
    stick->setEndCol(holes[1].second);
    return stick.get();
}

void setToMiddle(ScrewPatternCfg* plank, const Cells& holes) {
    plank->setRow((holes.front().first + holes.back().first) / 2);
    plank->setCol((holes.front().second + holes.back().second) / 2);
}

RefPtr<ScrewPatternCfg> createSquare(const Cells& holes) {
    auto square = RefPtr<ScrewSquareCfg>::adopt(new ScrewSquareCfg());
    setToMiddle(square, holes);
    square->setEdgeLength(holes[1].first - holes[0].first + kScrewDiameter);
    return square.get();
}

RefPtr<ScrewPatternCfg> createCircle(const Cells& holes) {
    auto circle = RefPtr<ScrewCircleCfg>::adopt(new ScrewCircleCfg());
    setToMiddle(circle, holes);
    circle->setDiameter(holes[1].second - holes[0].second + kScrewDiameter + 2);
    return circle.get();
}

RefPtr<ScrewPatternCfg> createCross(const Cells& holes) {
    auto cross = RefPtr<ScrewCrossCfg>::adopt(new ScrewCrossCfg());
    setToMiddle(cross, holes);
    return cross.get();
}

// Two of the three holes share a row, two a column; the corner is in both pairs.
RefPtr<ScrewPatternCfg> createLForm(const Cells& holes) {
    const bool isCornerAbove = holes[0].first == holes[1].first;
    const int row = isCornerAbove ? holes[0].first : holes[2].first;
    const int col = isCornerAbove ? holes[2].second : holes[0].second;
    const bool isCornerLeft = std::all_of(holes.begin(), holes.end(), [&](auto& hole) { return hole.second >= col; });
    auto form = RefPtr<ScrewLFormCfg>::adopt(new ScrewLFormCfg());
    form->setRow(row);
    form->setCol(col);
    form->setLFormRotation(isCornerAbove ? (isCornerLeft ? 0 : 90) : (isCornerLeft ? 270 : 180));
    return form.get();
}

RefPtr<ScrewPatternCfg> createPlank(char kind, const Cells& holes) {
    switch (kind) {
        case 's': return createStick(holes);
        case 'q': return createSquare(holes);
        case 'c': return createCircle(holes);
        case 'x': return createCross(holes);
        default: return createLForm(holes);
    }
}

void addHole(ScrewBoardCfg* board, int row, int col) {
    auto* hole = ScrewHoleCfg::create(nullptr);
    hole->setRow(row);
    hole->setCol(col);
    board->getAllScrewHoleCfgs().set(ScrewGameKey::getKey(row, col), hole);
}

void addScrew(ScrewBoardCfg* board, int row, int col) {
    auto* screw = ScrewCfg::create(nullptr);
    screw->setRow(row);
    screw->setCol(col);
    board->getAllScrewCfgs().set(ScrewGameKey::getKey(row, col), screw);
}

}  // namespace

ScrewLevels::ScrewLevels(const std::string& file) {
    std::ifstream lines(file);
    bool isInside = false;
    int row = 0;
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with('#')) continue;
        if (line.empty()) {
            isInside = false;
        } else if (!isInside) {                             // the board's name
            isInside = true;
            drawings.emplace_back();
            row = 0;
        } else {
            std::istringstream words(line);
            int col = 0;
            for (std::string word; words >> word; ++col) {
                if (word == "o") drawings.back().empty.emplace_back(row, col);
                if (word.size() > 1) drawings.back().planks[word].emplace_back(row, col);
            }
            ++row;
        }
    }
    if (drawings.empty()) throw std::runtime_error("no boards in " + file);
}

void ScrewLevels::fillBoard(const Drawing& drawing, bool isMirrored, int color, ScrewBoardCfg* board) {
    const auto toCells = [isMirrored](std::vector<TextCell> places) {
        for (auto& [row, col] : places) {
            row = kFirstRow + kStep * row;
            col = kFirstCol + kStep * (isMirrored ? kCols - 1 - col : col);
        }
        std::sort(places.begin(), places.end());
        return places;
    };
    for (const auto& [row, col] : toCells(drawing.empty)) addHole(board, row, col);
    for (const auto& [name, places] : drawing.planks) {
        const Cells holes = toCells(places);
        const RefPtr<ScrewPatternCfg> plank = createPlank(name[0], holes);
        plank->setFloor(std::atoi(name.c_str() + 1));
        plank->setScrewPatternColor(1 + (color + plank->getFloor()) % kColors);
        for (const auto& [row, col] : holes) {
            addHole(board, row, col);
            addScrew(board, row, col);
            plank->getAllScrewHoles().add(ScrewTilePos::create(row, col));
        }
        auto& planks = board->getAllScrewPatternCfgs();
        planks.set(planks.size() + 1, plank);
    }
}

// Early levels have one board each, until every board was used once. Later levels have two boards, then three.
lumaro2d::LMDictionary* ScrewLevels::createLevel(int number) const {
    const int known = static_cast<int>(drawings.size());
    Dice dice(number);
    const auto level = RefPtr<ScrewLevelCfg>::adopt(new ScrewLevelCfg());
    level->setLevelDifficulty(number % 10 == 0 ? kLevelHard : kLevelNormal);
    int seconds = 30;
    for (int i = 0; i < std::min((number + known - 1) / known, 3); ++i) {
        level->addBoardCfg();
        ScrewBoardCfg* board = level->getAllBoardCfgs().at(i + 1);
        fillBoard(drawings[(number - 1 + 5 * i) % known], dice.chance(50), dice.below(kColors), board);
        seconds += 15 * board->getAllScrewCfgs().size();
    }
    level->setlimitTime(seconds);
    return level->createCfgDic();
}

}  // namespace content
