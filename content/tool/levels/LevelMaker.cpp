#include "content/tool/levels/LevelMaker.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <stdexcept>

#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/config/TileCfg.h"

using namespace lumaro2d;

namespace content {

namespace {

constexpr size_t kMostGoals = 3;                            // what the goal panel has room for
constexpr double kFewestChances = 6;                        // moves to choose from; with fewer, a board is often shuffled

using Recipe = std::vector<const Ingredient*>;
using Goals = std::map<TargetCollectType, Area::Goal>;

// Every thing in a list once before any comes again, each round in another order.
template <class T>
const T& takeTurn(const std::vector<T>& list, int turn, uint32_t seed) {
    const int count = static_cast<int>(list.size());
    std::vector<int> order(count);
    std::iota(order.begin(), order.end(), 0);
    Dice(seed * 1000 + turn / count).shuffle(order);
    return list[order[turn % count]];
}

LevelDifficulty getDifficulty(int number) {
    if (number < 20 || LevelMaker::getNews(number)) return kLevelNormal;
    if (number % 50 == 0) return kLevelHell;
    return number % 10 == 0 || number % 10 == 6 ? kLevelHard : kLevelNormal;
}

// Boards on the way through a level: a row of pages, each with so many areas.
struct Way {
    int pages = 1, areas = 1;
};

Way chooseWay(int number, const Recipe& recipe) {
    const bool isSimple = LevelMaker::getNews(number)
        || std::any_of(recipe.begin(), recipe.end(), [](auto* ingredient) { return ingredient->isForOneArea; });
    if (isSimple) return {};
    if (number > 400 && number % 20 == 17) return {3, 1};
    if (number > 150 && number % 10 == 7) return {2, 1};
    if (number > 250 && number % 16 == 11) return {1, 3};
    if (number > 60 && number % 8 == 3) return {1, 2};
    return {};
}

Recipe chooseRecipe(int number, Dice& dice) {
    std::vector<const Ingredient*> known;
    for (const Ingredient& ingredient : getIngredients()) {
        if (ingredient.from <= number) known.push_back(&ingredient);
    }
    if (known.empty()) return {};

    // What is new comes back soon; then everything takes its turn.
    const int sinceNews = number - known.back()->from;
    const bool isFresh = sinceNews == 0 || sinceNews == 1 || sinceNews == 3 || sinceNews == 6;
    Recipe recipe = {isFresh ? known.back() : takeTurn(known, number, 1)};
    if (sinceNews == 0) return recipe;

    const bool isHard = number > 60 && getDifficulty(number) != kLevelNormal;
    const int more = (number > 15) + (number > 120 && dice.chance(50)) + isHard;
    dice.shuffle(known);
    for (const Ingredient* other : known) {
        if (static_cast<int>(recipe.size()) > more) break;
        const auto clashes = [&](const Ingredient* chosen) { return chosen->claim == other->claim; };
        if (std::none_of(recipe.begin(), recipe.end(), clashes)) recipe.push_back(other);
    }
    std::sort(recipe.begin(), recipe.end(), [](auto* a, auto* b) { return a->claim < b->claim; });
    return recipe;
}

// Four at first; all six make a board hard.
std::vector<ElementColor> chooseColors(int number, Dice& dice) {
    std::vector<ElementColor> colors = {kElementColorRed, kElementColorYellow, kElementColorBlue,
                                        kElementColorOrange, kElementColorGreen, kElementColorPurple};
    dice.shuffle(colors);
    const bool hasFour = number < 25 || (number < 100 && dice.chance(40));
    const bool hasSix = number > 120 && getDifficulty(number) != kLevelNormal;
    colors.resize(hasFour ? 4 : hasSix ? 6 : 5);
    return colors;
}

GamePageCfg* createPage(int number, const Way& way, const Shape& shape, const std::vector<ElementColor>& colors) {
    static constexpr GamePagePos kPlaces[] = {kGamePageCenter, kGamePageRight, kGamePageBelowRight};
    auto* sizes = LMDictionary::create();
    const auto set = [](LMDictionary* to, const char* key, int value) { to->set(LMNumber::create(value), key); };
    set(sizes, GamePageCfg::kCfgKeyGamePage, number);
    set(sizes, GamePageCfg::kCfgKeyGamePageNextPage, number < way.pages ? number + 1 : 0);
    set(sizes, GamePageCfg::kCfgKeyGamePageInitPos, kPlaces[number - 1]);
    set(sizes, GamePageCfg::kCfgKeyGamePageCandyColorNum, static_cast<int>(colors.size()));
    for (const char* key : {GamePageCfg::kCfgKeyGamePageRowSum, GamePageCfg::kCfgKeyGamePageEditableRowSum}) {
        set(sizes, key, way.areas * shape.getRows());
    }
    for (const char* key : {GamePageCfg::kCfgKeyGamePageColSum, GamePageCfg::kCfgKeyGamePageEditableColSum,
                            GamePageCfg::kCfgKeyGamePageGameAreaCol}) {
        set(sizes, key, shape.getCols());
    }
    set(sizes, GamePageCfg::kCfgKeyGamePageGameAreaRow, shape.getRows());

    auto* layers = LMDictionary::create();
    for (int type = kElementsLayerWater; type <= kElementsLayerCloud; ++type) {
        auto* layer = LMDictionary::create();
        set(layer, ElementsLayerCfg::kCfgKeyElementsLayerType, type);
        layers->set(layer, std::to_string(type));
    }
    sizes->set(layers, GamePageCfg::kCfgKeyGamePageElementsLayers);

    auto* checkpoints = LMDictionary::create();
    for (int index = 0; index < way.areas; ++index) {
        auto* checkpoint = LMDictionary::create();
        set(checkpoint, CheckpointCfg::kCfgKeyCheckpointIndex, index);
        set(checkpoint, CheckpointCfg::kCfgKeyCheckpointStartRow, index * shape.getRows());
        checkpoints->set(checkpoint, std::to_string(index));
    }
    sizes->set(checkpoints, GamePageCfg::kCfgKeyGamePageCheckpoints);

    auto* page = GamePageCfg::create(sizes);
    for (const ElementColor color : colors) page->addInitCandyColor(color, 20);
    return page;
}

// Candies to collect, when nothing else keeps the player busy.
void addColorGoals(int number, Area& area) {
    Dice& dice = area.getDice();
    double moves = 0;
    for (const auto& entry : area.getGoals()) moves += entry.second.moves;
    const int wanted = area.getGoals().empty() ? dice.between(1, 2) : moves < 10;
    const int count = dice.between(26, 34 + number / 40);
    for (int i = 0; i < wanted; ++i) area.want(TargetCollectType(area.getColors()[i]), count, 0.4 * count);
}

// False when the ingredients don't fit into it.
bool fillArea(int number, const Way& way, const Recipe& recipe, Area& area) {
    for (const Ingredient* ingredient : recipe) {
        const int age = (number - ingredient->from) / (way.pages * way.areas);
        const int strength = 1 + age / 90 + (getDifficulty(number) == kLevelHell);
        if (!ingredient->add(area, std::min(strength, 5))) return false;
    }
    if (area.getFree().size() < 20 || !area.staysOpen() || !area.opensUp()) return false;
    if (area.countMoves() < kFewestChances) return false;
    addColorGoals(number, area);
    area.finishTiles();
    return true;
}

void writeGoals(const Goals& goals, TargetCfg* target) {
    for (const auto& [type, goal] : goals) {
        target->addTargetItemCfg(type);
        target->getTargetItemCfg(type)->setCollectTargetNum(goal.count);
    }
}

// Until the robot has played the level. Goals are reached side by side, so that the longest counts most.
int countMoves(int number, const Goals& goals, const Way& way) {
    double longest = 0, all = 0;
    for (const auto& entry : goals) {
        longest = std::max(longest, entry.second.moves);
        all += entry.second.moves;
    }
    const LevelDifficulty difficulty = getDifficulty(number);
    const double ease = difficulty == kLevelHell ? 1 : difficulty == kLevelHard ? 1.1 : 1.25 + 5.0 / (number + 5);
    const double moves = (5 + 2 * way.pages * way.areas + longest + 0.4 * (all - longest)) * ease;
    return std::max(static_cast<int>(std::lround(moves)), LevelMaker::kFewestMoves);
}

}  // namespace

const Ingredient* LevelMaker::getNews(int number) {
    for (const Ingredient& ingredient : getIngredients()) {
        if (ingredient.from == number) return &ingredient;
    }
    return nullptr;
}

MadeLevel LevelMaker::make(int number) const {
    for (uint32_t attempt = 0; attempt < 100; ++attempt) {
        MadeLevel level = tryToMake(number, attempt);
        if (level.cfg) return level;
    }
    throw std::runtime_error("no shape fits what level " + std::to_string(number) + " is made of");
}

MadeLevel LevelMaker::tryToMake(int number, uint32_t attempt) const {
    Dice dice(number * 1000 + attempt);
    const Recipe recipe = chooseRecipe(number, dice);
    const Way way = chooseWay(number, recipe);
    const std::vector<ElementColor> colors = chooseColors(number, dice);

    auto* level = LevelCfg::create(number, nullptr);
    std::vector<Cell> special;
    Goals goals;
    for (int page = 1; page <= way.pages; ++page) {
        const auto count = std::min(static_cast<int>(shapes.size()), 6 + number / 6);
        const std::vector<Shape> known(shapes.begin(), shapes.begin() + count);
        Shape shape = takeTurn(known, number + attempt + page - 1, 2);
        if (dice.chance(25)) shape = shape.turnOver();
        GamePageCfg* cfg = createPage(page, way, shape, colors);
        level->addPage(cfg);
        for (int index = 0; index < way.areas; ++index) {
            Area area(cfg, index % 2 ? shape.turnOver() : shape, index * shape.getRows(), colors, dice);
            if (!fillArea(number, way, recipe, area)) return {};
            for (const Cell cell : area.getShape().getCells()) {
                const bool isSpecial = !area.isFree(cell) || area.getTile(cell)->hasPortal() || area.isAtWall(cell);
                if (isSpecial) special.push_back(area.toPage(cell));
            }
            for (const auto& [type, goal] : area.getGoals()) {
                goals[type].count += goal.count;
                goals[type].moves += goal.moves;
            }
            const bool isLast = page == way.pages && index + 1 == way.areas;
            if (!isLast) writeGoals(goals, cfg->getCheckpointCfg(index)->getLeaveConditionCfg());
        }
    }
    const int moves = countMoves(number, goals, way);
    if (goals.size() > kMostGoals || moves > kMostMoves) return {};

    writeGoals(goals, level->getTargetCfg());
    level->setMoves(moves);
    level->setLevelDifficulty(getDifficulty(number));
    return {level, special};
}

}  // namespace content
