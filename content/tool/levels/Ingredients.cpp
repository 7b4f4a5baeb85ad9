#include "content/tool/levels/Ingredients.h"

#include <algorithm>
#include <cstdlib>

#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Louvers.h"

using namespace lumaro2d;

namespace content {

namespace {

using Cells = std::vector<Cell>;
using Add = std::function<bool(Area&, int)>;

int getDistance(Cell a, Cell b) { return std::abs(a.row - b.row) + std::abs(a.col - b.col); }

// A code with a number in place of "#".
std::string fill(std::string code, int number) {
    const size_t place = code.find('#');
    return place == std::string::npos ? code : code.replace(place, 1, std::to_string(number));
}

std::string twoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

// Pieces of one cell that lie in a pattern

struct Spots {
    TargetCollectType target;
    const char* code;                               // "#" is the piece's level: further inside it takes more hits
    int least, most;
    int levels;                                     // the highest level that has a picture
    bool still;                                     // the piece never falls
    double moves;                                   // moves that it takes to lower one piece by one level
    int worth = 1;                                  // how much one of them counts for the goal
    int sides = 0;                                  // free cells that each needs beside it, to be hit many times
};

Cells addSpots(Area& area, const Spots& spots, int strength) {
    const int most = area.scaleCount(spots.most, spots.least);
    const Cells cells = area.pickPatternCells(spots.least, most, spots.still, spots.sides);
    int levels = 0;
    for (const Cell cell : cells) {
        const int level = std::min({area.getShape().getDepth(cell), spots.levels, strength});
        area.put(cell, fill(spots.code, level), spots.still);
        levels += level;
    }
    const int count = static_cast<int>(cells.size()) * spots.worth;
    if (spots.target != kTargetNone && count > 0) area.addGoal(spots.target, count, spots.moves * levels);
    return cells;
}

Add spots(const Spots& spots) {
    return [spots](Area& area, int strength) { return !addSpots(area, spots, strength).empty(); };
}

// Pieces tied to their neighbours in the pattern, and diagonally where no piece of the pattern lies between the two.
Add linked(const Spots& spots) {
    return [spots](Area& area, int strength) {
        const Cells cells = addSpots(area, spots, strength);
        const auto has = [&](int row, int col) { return std::count(cells.begin(), cells.end(), Cell{row, col}) > 0; };
        for (const Cell cell : cells) {
            for (const Cell other : cells) {
                const int rows = std::abs(other.row - cell.row), cols = std::abs(other.col - cell.col);
                const bool isCorner = rows == 1 && cols == 1 && !has(cell.row, other.col) && !has(other.row, cell.col);
                if (rows + cols == 1 || isCorner) area.tie(cell, other);
            }
        }
        return !cells.empty();
    };
}

// Larger pieces

// Adds a piece of two by two cells, or a pair of them.
bool addBig(Area& area, TargetCollectType target, int worth, const std::function<std::string()>& makeCode) {
    auto places = area.findBlocks(2, 2, true);
    std::erase_if(places, [&](const Cells& cells) {
        return area.countSides(cells[0], 2, 2) < 5 || area.scaleCount(3) < static_cast<int>(cells.size());
    });
    if (places.empty()) return false;
    const Cells& chosen = area.getDice().choose(places);
    for (const Cell cell : chosen) {
        for (int i = 1; i < 4; ++i) area.remove({cell.row + i / 2, cell.col + i % 2});
        area.put(cell, makeCode(), true);
    }
    const int count = static_cast<int>(chosen.size()) * worth;
    area.addGoal(target, count, count * 1.1);
    return true;
}

bool addFridge(Area& area, int) {
    return addBig(area, kTargetFridge, 6, [&] {
        std::string bottles;
        for (int i = 0; i < 6; ++i) bottles += std::to_string(area.getColors()[i % 3]);
        return "c" + bottles + "23";
    });
}

bool addGasCan(Area& area, int) {
    return addBig(area, kTargetGasCan, 1, [] { return "c0000g131"; });
}

bool addLipstickBox(Area& area, int) {
    return addBig(area, kTargetLipstick, 9, [] { return "16"; });
}

// Bottles under a bed of flowers.
bool addPerfume(Area& area, int strength) {
    struct Bottle {
        int rows, cols;
        const char* code;
    };
    static const std::vector<Bottle> kBottles = {
        {2, 2, "020104"}, {2, 1, "010204"}, {1, 2, "011204"}, {3, 3, "030104"}, {4, 2, "020204"}, {2, 4, "021204"}};
    const Bottle& bottle = area.getDice().choose(kBottles);
    const auto places = area.findBlocks(bottle.rows, bottle.cols, false);
    if (places.empty()) return false;

    int levels = 0;
    const Cells& chosen = area.getDice().choose(places);
    for (const Cell cell : chosen) {
        for (int row = -1; row <= bottle.rows; ++row) {
            for (int col = -1; col <= bottle.cols; ++col) {
                const Cell flower{cell.row + row, cell.col + col};
                if (!area.isFree(flower)) continue;
                const bool isOver = row >= 0 && row < bottle.rows && col >= 0 && col < bottle.cols;
                const int level = isOver ? std::min(strength, 3) : 1;
                area.put(flower, fill("#05", level));
                levels += isOver ? level : 0;
            }
        }
        area.put(cell, bottle.code);
    }
    area.addGoal(kTargetPerfume, static_cast<int>(chosen.size()), 2 + 0.5 * levels);
    return true;
}

// A blind over a row or a column of candies.
bool addLouvers(Area& area, int strength) {
    const int length = area.getDice().between(3, std::min(6, 3 + strength));
    const bool isUpright = area.getDice().chance(50);
    const auto places = area.findBlocks(isUpright ? length : 1, isUpright ? 1 : length, false);
    if (places.empty()) return false;
    const Cells& chosen = area.getDice().choose(places);
    for (const Cell cell : chosen) {
        auto* louvers = area.put<LouversCfg>(cell, "17");
        for (int i = 0; i < length; ++i) {
            const Cell covered{cell.row + (isUpright ? i : 0), cell.col + (isUpright ? 0 : i)};
            louvers->addCoveredTilePos(area.toPage(covered).row, covered.col);
            area.cover(covered);
        }
    }
    area.addGoal(kTargetLouvers, static_cast<int>(chosen.size()), 1.0 * length * chosen.size());
    return true;
}

// A cloth that disappears when the player has collected enough candies of one colour for it. The level has no goal of
// that colour.
bool addPicnic(Area& area, int strength) {
    const int rows = area.getDice().between(2, 3);
    const int cols = area.getShape().getCols() % 2 + 2 * area.getDice().between(1, 2);
    auto places = area.findBlocks(rows, cols, false);
    std::erase_if(places, [](const Cells& cells) { return cells.size() > 1; });
    if (places.empty()) return false;
    const Cell cell = area.getDice().choose(places)[0];
    area.put(cell, "c00n" + twoDigits(8 + 4 * std::min(strength, 3)) + "w" + twoDigits(cols) + "h" + twoDigits(rows)
                       + "t" + twoDigits(area.getColors().back()) + "19");
    for (int i = 0; i < rows * cols; ++i) area.cover({cell.row + i / cols, cell.col + i % cols});
    return true;
}

// What moves on the board

// A random path over free cells of the left half that doesn't touch itself.
Cells findRoad(Area& area, int length) {
    static constexpr Cell kSteps[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    Dice& dice = area.getDice();
    Cells starts = area.getFree(true);
    const auto isOpen = [&](Cell cell) {
        return 2 * cell.col + 1 < area.getShape().getCols() && area.isFree(cell, true);
    };
    std::erase_if(starts, [&](Cell cell) { return !isOpen(cell); });
    for (int attempt = 0; attempt < 60 && !starts.empty(); ++attempt) {
        Cells road = {dice.choose(starts)};
        int direction = dice.below(4);
        while (static_cast<int>(road.size()) < length) {
            if (road.size() > 1 && dice.chance(35)) direction = (direction + (dice.chance(50) ? 1 : 3)) % 4;
            const Cell next{road.back().row + kSteps[direction].row, road.back().col + kSteps[direction].col};
            const auto touches = [&](Cell cell) { return getDistance(cell, next) < 2; };
            if (!isOpen(next) || std::count_if(road.begin(), road.end(), touches) > 1) break;
            road.push_back(next);
        }
        const Cell first = road.front(), last = road.back();
        const bool isWhole = static_cast<int>(road.size()) == length;
        if (isWhole && area.staysRefillable({first, last, area.mirror(first), area.mirror(last)})) return road;
    }
    return {};
}

bool addCars(Area& area, int strength) {
    const Cells road = findRoad(area, area.getDice().between(4, std::min(9, 4 + strength)));
    if (road.empty()) return false;
    for (const bool isTwin : {false, true}) {
        const auto place = [&](Cell cell) { return isTwin ? area.mirror(cell) : cell; };
        auto* car = area.put<CarCfg>(place(road.front()), "b0e010", true);
        for (const Cell cell : road) {
            car->addLineTilePos(area.toPage(cell).row, place(cell).col);
            area.reserve(place(cell));
        }
        area.put(place(road.back()), "b0e110", true);
    }
    area.addGoal(kTargetCar, 2, 1.1 * 2 * road.size());
    return true;
}

// Lets up to `total` pieces of a kind come in among the refills of a cell, as long as only a few are on the board. A
// cell can have several kinds.
void addSource(Area& area, Cell enter, SpecialRepairType type, int total) {
    const auto* known = area.getTile(enter)->getSpecialRepairCfg();
    auto* rules = known ? known->createCfgDic() : LMDictionary::create();
    const auto set = [&](const char* table, int number) {
        auto* entries = rules->tryToGetDictionaryValue(table, LMDictionary::create());
        entries->set(LMString::create(std::to_string(number)), std::to_string(type));
        rules->set(entries, table);
    };
    set(SpecialRepairCfg::kCfgKeySpecialRepairRepairRates, 12);
    set(SpecialRepairCfg::kCfgKeySpecialRepairRepairMinRates, 60);
    set(SpecialRepairCfg::kCfgKeySpecialRepairRepairMaxCount, 3);
    set(SpecialRepairCfg::kCfgKeySpecialRepairRepairTotalCount, total);
    area.getTile(enter)->setSpecialRepairCfg(SpecialRepairCfg::create(rules));
}

// Chooses a cell where new pieces appear, and its mirrored twin unless it is in the middle. Dolls can leave the board
// below them.
Cells findSources(Area& area) {
    Cells places(area.getEnters().begin(), area.getEnters().end());
    std::erase_if(places, [&](Cell cell) { return area.countCellsToExit(cell) < Area::kMinCellsToExit; });
    if (places.empty()) return {};
    const Cell first = area.getDice().choose(places);
    return first == area.mirror(first) ? Cells{first} : Cells{first, area.mirror(first)};
}

bool addDolls(Area& area, int strength) {
    const Cells first = findSources(area);
    const int more = 2 * area.scaleCount(area.getDice().between(0, std::min(strength, 4)), 0);
    if (first.empty()) return false;
    for (const Cell cell : first) {
        area.put(cell, "07");
        if (more > 0) addSource(area, cell, kSpecialRepairDoll, more / static_cast<int>(first.size()));
    }
    for (const Cell cell : area.getShape().getCells()) {
        if (!area.getShape().has({cell.row + 1, cell.col})) area.getTile(cell)->setTileType(kTileExit);
    }
    const int count = static_cast<int>(first.size()) + more;
    area.addGoal(kTargetDoll, count, 4.5 * count);
    return true;
}

bool addChampagne(Area& area, int strength) {
    const Cells boxes = area.pickPatternCells(1, std::min(4, 1 + strength), true);
    for (const Cell cell : boxes) area.put(cell, "c0112", true);
    const Cells sources = findSources(area);
    if (boxes.empty() || sources.empty()) return false;
    for (const Cell cell : sources) addSource(area, cell, kSpecialRepairChampagne, 99);
    for (const Cell cell : area.pickPatternCells(2, 4, false)) area.put(cell, "11");
    area.addGoal(kTargetChampagneBox, static_cast<int>(boxes.size()), 5.0 * boxes.size());
    return true;
}

// What lies under the pieces

// Water at one place, and ducks far from it, to which the player has to spread the water.
bool addDucks(Area& area, int strength) {
    const Cells water = area.pickPatternCells(1, 4, false);
    if (water.empty()) return false;
    for (const Cell cell : water) area.put(cell, "14");

    Cells places = area.getFree(true);
    const auto measure = [&](Cell cell) {
        int nearest = 99;
        for (const Cell wet : water) nearest = std::min(nearest, getDistance(cell, wet));
        return nearest;
    };
    area.getDice().shuffle(places);
    std::stable_sort(places.begin(), places.end(), [&](Cell a, Cell b) { return measure(a) > measure(b); });
    int count = 0, distance = 0;                                    // the longest way from water to a duck
    for (const Cell cell : places) {
        if (count >= 1 + strength || measure(cell) < 2) continue;
        if (!area.isFree(cell) || !area.staysRefillable({cell, area.mirror(cell)})) continue;
        distance = std::max(distance, measure(cell));
        for (const Cell duck : std::set<Cell>{cell, area.mirror(cell)}) {
            area.put(duck, "15", true);
            ++count;
        }
    }
    if (count > 0) area.addGoal(kTargetDuck, count, distance + 0.8 * count);
    return count > 0;
}

// Carpet that the player spreads over the board. Added last: it counts the candies that are left.
bool addCarpet(Area& area, int) {
    const Cells first = area.pickPatternCells(1, 5, false);
    if (first.empty()) return false;
    for (const Cell cell : first) area.put(cell, "14");
    const int count = static_cast<int>(area.getFree().size()) * 4 / 5;
    area.addGoal(kTargetCarpet, count, 0.4 * count);
    return true;
}

// Features of the board

bool addPortals(Area& area, int) {
    if (!area.getShape().hasGaps()) return false;
    area.openPortals();
    return true;
}

bool addWind(Area& area, int) {
    area.setFlow(area.getDice().choose(std::vector{kDirectionUp, kDirectionUp, kDirectionLeft, kDirectionRight}));
    return true;
}

// A conveyor belt in a ring around the middle.
bool addBelt(Area& area, int) {
    std::vector<std::pair<Cell, Cell>> rings;                       // the top left and the bottom right corner of each
    const int rows = area.getShape().getRows(), cols = area.getShape().getCols();
    const auto forRing = [](Cell first, Cell last, const auto& visit) {
        for (int col = first.col; col < last.col; ++col) visit(Cell{first.row, col}, kConveyRight);
        for (int row = first.row; row < last.row; ++row) visit(Cell{row, last.col}, kConveyDown);
        for (int col = last.col; col > first.col; --col) visit(Cell{last.row, col}, kConveyLeft);
        for (int row = last.row; row > first.row; --row) visit(Cell{row, first.col}, kConveyUp);
    };
    for (int top = 1; top < rows; ++top) {
        for (int bottom = top + 1; bottom < rows; ++bottom) {
            for (int left = 0; 2 * left + 2 < cols; ++left) {
                const Cell first{top, left}, last{bottom, cols - 1 - left};
                bool isOpen = true;
                forRing(first, last, [&](Cell cell, ConveyType) { isOpen = isOpen && area.isFree(cell, true); });
                if (isOpen) rings.emplace_back(first, last);
            }
        }
    }
    if (rings.empty()) return false;
    const auto& [first, last] = area.getDice().choose(rings);
    forRing(first, last, [&](Cell cell, ConveyType type) {
        area.getTile(cell)->setConveyType(type);
        area.reserve(cell);
    });
    return true;
}

// Walls to break, in a line across or in two lines down; refills pass beside them.
bool addWalls(Area& area, int strength) {
    const Shape& shape = area.getShape();
    const int level = std::min(strength, 3);
    const bool isAcross = area.getDice().chance(50);
    Cells line;
    if (isAcross) {
        const int row = area.getDice().between(shape.getRows() / 2 - 1, shape.getRows() - 2);
        for (int col = 1; col + 1 < shape.getCols(); ++col) {
            if (shape.has({row, col}) && shape.has({row + 1, col})) line.push_back({row, col});
        }
    } else {
        const int col = area.getDice().below((shape.getCols() - 1) / 2);
        for (int row = 1; row < shape.getRows(); ++row) {
            if (!shape.has({row, col}) || !shape.has({row, col + 1})) continue;
            for (const int side : std::set<int>{col, shape.getCols() - 2 - col}) line.push_back({row, side});
        }
    }
    if (line.size() < 6) return false;
    for (const Cell cell : line) area.put(cell, fill(isAcross ? "r1b#20" : "r0b#20", level));
    area.addGoal(kTargetBoard, static_cast<int>(line.size()), 0.6 * level * line.size());
    return true;
}

// Pieces with rules of their own

// Only special pieces break statues, so some lie ready, and others fall in.
bool addStatues(Area& area, int strength) {
    const Cells statues = addSpots(area, {kTargetStatue, "#22", 2, 6, 5, true, 1.6, 1, 3}, strength);
    if (statues.empty()) return false;
    const char* code = area.getDice().choose(std::vector{"e102", "e202", "e302"});
    for (const Cell cell : area.pickPatternCells(1, 4, false)) area.put(cell, code);
    for (const Cell cell : findSources(area)) addSource(area, cell, kSpecialRepairBomb, static_cast<int>(statues.size()));
    return true;
}

// Nests in a pattern. From strength 2 on every second nest is empty, so that birds from the others can fly there.
bool addNests(Area& area, int strength) {
    const Cells cells = area.pickPatternCells(3, 9, true);
    int birds = 0;
    for (const Cell cell : cells) {
        const bool hasBird = strength < 2 || (cell.row + std::min(cell.col, area.mirror(cell).col)) % 2 == 0;
        area.put(cell, fill(hasBird ? "1#30" : "0#30", std::min(strength, 3)), true);
        birds += hasBird;
    }
    if (birds > 0) area.addGoal(kTargetNestBird, birds, 0.8 * std::min(strength, 3) * cells.size());
    return !cells.empty();
}

bool addPhonographs(Area& area, int strength) {
    const Cells cells = addSpots(area, {kTargetNone, "06", 1, 3, 1, true, 0, 1, 3}, 1);
    const int discs = area.scaleCount(6 + 3 * std::min(strength, 3) + 2 * static_cast<int>(cells.size()), 4);
    if (!cells.empty()) area.addGoal(kTargetPhonograph, discs, 1.2 * discs);
    return !cells.empty();
}

bool addJackBoxes(Area& area, int) {
    const Cells cells = area.pickPatternCells(1, 4, true);
    for (const Cell cell : cells) {
        const int twin = area.mirror(cell).col;
        const Direction direction = cell.col < twin ? kDirectionRight : cell.col > twin ? kDirectionLeft : kDirectionUp;
        area.put(cell, fill("d#28", direction), true);
    }
    return !cells.empty();
}

bool addCrystals(Area& area, int) {
    const Cells cells = area.pickPatternCells(1, 3, true);
    for (const Cell cell : cells) area.put(cell, fill("#21", area.getColors()[0]), true);
    return !cells.empty();
}

}  // namespace

const std::vector<Ingredient>& getIngredients() {
    static const std::vector<Ingredient> ingredients = {
        {"Luggage", 6, Claim::Blocks, spots({kTargetLuggage, "#03", 6, 28, 5, true, 0.5})},
        {"Lock", 13, Claim::Locks, spots({kTargetLock, "l1001", 4, 24, 1, false, 0.65})},
        {"Perfume", 20, Claim::Floor, addPerfume},
        {"Tyre", 28, Claim::Pieces, spots({kTargetTyre, "#09", 4, 14, 3, false, 0.8})},
        {"Doll", 36, Claim::Flow, addDolls, true},
        {"Cloud", 46, Claim::Cover, spots({kTargetCloud, "c#32", 6, 24, 3, false, 0.5})},
        {"Duck", 56, Claim::Floor, addDucks},
        {"Barrier", 66, Claim::Locks, spots({kTargetBarrier, "001|10#08", 4, 20, 2, false, 0.8})},
        {"Phonograph", 76, Claim::Blocks, addPhonographs},
        {"Portal", 88, Claim::Flow, addPortals},
        {"RingBox", 100, Claim::Pieces, spots({kTargetRing, "01#08", 3, 12, 3, false, 0.8})},
        {"Carpet", 112, Claim::Floor, addCarpet},
        {"Statue", 124, Claim::Blocks, addStatues},
        {"Wall", 136, Claim::Walls, addWalls},
        {"Belt", 148, Claim::Flow, addBelt},
        {"Champagne", 160, Claim::Pieces, addChampagne, true},
        {"Light", 172, Claim::Blocks, linked({kTargetTie, "l113", 3, 10, 1, true, 2.8})},
        {"Fridge", 184, Claim::Big, addFridge},
        {"Car", 196, Claim::Road, addCars, true},
        {"Firework", 208, Claim::Pieces, spots({kTargetFirework, "f2c01026", 2, 8, 3, false, 1})},
        {"Louvers", 222, Claim::Cover, addLouvers},
        {"Pinata", 236, Claim::Pieces, spots({kTargetPinataCandy, "#24", 2, 6, 3, false, 2.5, 3, 3})},
        {"Bow", 250, Claim::Blocks, linked({kTargetBow, "l#27", 3, 14, 3, true, 0.5})},
        {"Paint", 264, Claim::Pieces, spots({kTargetPaint, "l1029", 2, 4, 1, false, 4, 1, 3})},
        {"Butter", 278, Claim::Floor, spots({kTargetNone, "18", 2, 7, 1, false, 0})},
        {"LipstickBox", 292, Claim::Big, addLipstickBox},
        {"Wind", 306, Claim::Flow, addWind, true},
        {"Nest", 320, Claim::Blocks, addNests},
        {"Picnic", 336, Claim::Cover, addPicnic},
        {"GasCan", 352, Claim::Big, addGasCan},
        {"JackBox", 368, Claim::Blocks, addJackBoxes},
        {"Crystal", 384, Claim::Blocks, addCrystals},
    };
    return ingredients;
}

}  // namespace content
